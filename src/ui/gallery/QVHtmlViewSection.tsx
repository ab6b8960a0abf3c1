import { type ComponentProps, useState } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { showToast } from '#/ui/overlays/toast';
import { Specimen } from './Specimen';

const article = `
<h1>قراءة تحليل الدم</h1>
<p style="text-align: left; color: #2257F9">HbA1c هو فحص السكر التراكمي، ويقيس معدل السكر خلال <strong>ثلاثة أشهر</strong>.</p>
<p>عدد كريات الدم البيضاء الطبيعي هو 4 إلى 11 × 10<sup>9</sup> لكل لتر، والأكسجين O<sub>2</sub> فوق ٩٥٪.
<a href="https://www.example.com/مقالات-طبية/4001">اقرأ المزيد عن السكري</a></p>
<h2>متى تراجع الطبيب؟</h2>
<ul><li>إذا زاد العطش وكثر التبول</li><li>إذا شعرت بـ<strong>دوخة</strong> متكررة، أو إذا لم ينخفض السكر بعد تناول الدواء كما وصفه الطبيب</li></ul>
<img src="/cdn/topics/diabetes.svg" alt="قياس السكر" />
<table><tbody><tr><th>الفحص</th><th>الطبيعي</th><th>النتيجة</th></tr>
<tr><td>HbA1c</td><td>أقل من 5.7٪</td><td>7.4٪</td></tr><tr><td colspan="2">الكوليسترول</td><td>182</td></tr></tbody></table>`;

const english = `
<h2>Before you agree</h2>
<p>The doctor sees the answers that you give here. You can change them <em>at any time</em>.</p>
<ol><li>Read the terms.</li><li>Ask when something is not clear.</li></ol>`;

const doses = `
<p>تؤخذ 1½ حبة مع الطعام، ويُحفظ الدواء المفتوح في -20°C.</p>
<table><tr><th>الدواء</th><th>الصباح</th><th>المساء</th></tr>
<tr><td rowspan="2">ميتفورمين</td><td>500 ملغ</td><td>850 ملغ</td></tr><tr><td>قبل الطعام</td><td>بعد الطعام</td></tr>
<tr><td>إنسولين</td><td>10 وحدات</td><td>12 وحدة</td></tr></table>`;

const wide = `
<table><tr><th>Drug</th><th>Usual dose</th><th>Hours between</th><th>Maximum dose</th></tr>
<tr><td>Hydrochlorothiazide</td><td>12.5–25 mg</td><td>24</td><td>50000</td></tr></table>`;

const HUNDRED_KILOBYTES = 100_000;
const paragraphs = article.slice(0, article.indexOf('<img')).repeat(8);
const chapter = paragraphs + article.slice(article.indexOf('<img'));
const long = `<div>${chapter.repeat(Math.ceil(HUNDRED_KILOBYTES / new TextEncoder().encode(chapter).length))}</div>`;

export function QVHtmlViewSection() {
  const [showsLong, setShowsLong] = useState(false);
  const [size, setSize] = useState(16);
  const onLinkPress = (_: unknown, address: string) => showToast(address);
  return (
    <View>
      <Specimen name="an article">
        <Page html={article} onLinkPress={onLinkPress} />
      </Specimen>
      <Specimen name="in the language of the app">
        <Page html={english} disableForceRTL />
      </Specimen>
      <Specimen name="doses">
        <Page html={doses} />
      </Specimen>
      <Specimen name="a wide table">
        <Page html={wide} />
      </Specimen>
      <Specimen name="a hundred kilobytes">
        <QVButton secondary label="show the long text" onPress={() => setShowsLong(!showsLong)} />
        <QVButton secondary label="larger letters" onPress={() => setSize(size + 4)} />
        {showsLong && <QVHtmlView html={long} fontStyle={{ fontSize: size, lineHeight: size + 6 }} />}
      </Specimen>
    </View>
  );
}

function Page(props: ComponentProps<typeof QVHtmlView>) {
  return (
    <View style={styles.page}>
      <QVHtmlView {...props} />
    </View>
  );
}

const styles = createStyles({
  page: { padding: 12, borderRadius: 12, backgroundColor: 'white' },
});
