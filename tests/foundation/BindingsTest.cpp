/*
 * Checks how helper objects attached to QML controls pass values in and report input back. The
 * tests build a control from a QML string, fetch the attached object through Bound and fill it
 * with SetBody. Values set by code must show up without calling a listener; taps and typing must
 * call it.
 */
#include "TestMain.h"
#include "AttachVisualDropdown.h"
#include "AttachVisualInputField.h"
#include "AttachVisualSlider.h"
#include "AttachVisualText.h"
#include "AttachVisualToggle.h"
#include "L.h"
#include "Label.h"
#include "SceneObject.h"

class BindingsTest : public StageTest {
protected:
    template<class T> T *Bound(const char *qml) { return SceneObject::Get<T>(Make(qml)); }
};

TEST_F(BindingsTest, AHiddenLabelDrawsItsTextOnceWhenItIsShown)
{
    auto *text = Bound<AttachVisualText>("GameLabel { visible: false; AttachVisualText { useLang: false } }");
    auto *label = qobject_cast<Label *>(text->Object());
    text->SetBody("one");
    // A hidden label keeps its old text, and the new one is drawn when it is shown. That happens
    // once, so a later hide and show leaves a text set by hand alone.
    EXPECT_EQ(label->Text(), "");
    SceneObject::SetActive(label, true);
    EXPECT_EQ(label->Text(), "one");
    label->SetText("changed by hand");
    SceneObject::SetActive(label, false);
    SceneObject::SetActive(label, true);
    EXPECT_EQ(label->Text(), "changed by hand");
    text->UseLang = true;
    text->SetBody("WORD_OK");
    EXPECT_EQ(label->Text(), L::S("WORD_OK"));
}

TEST_F(BindingsTest, OnlyThePlayerCallsTheListeners)
{
    QStringList told;
    auto *toggle =
        Bound<AttachVisualToggle>("GameToggle { visible: false; width: 100; height: 48; AttachVisualToggle { } }");
    toggle->SetBody(true, [&](bool on) { told << QString::number(on); });
    EXPECT_TRUE(toggle->GetValue());
    SceneObject::SetActive(toggle->Object(), true);

    auto *field = Bound<AttachVisualInputField>("GameTextField { y: 100; AttachVisualInputField { } }");
    field->SetBody("old", [&](const QString &text) { told << text; });

    auto *dropdown = Bound<AttachVisualDropdown>("GameDropdown { y: 200; AttachVisualDropdown { } }");
    // The index is set before there are options, and filling the list must not reset it.
    dropdown->SetValue(2);
    dropdown->SetBody({"a", "b", "c"}, [&](int index) { told << QString::number(index); });
    EXPECT_EQ(dropdown->GetValue(), 2);
    EXPECT_EQ(told, QStringList());

    Stage::I().Tap(toggle->Object());
    Stage::I().Tap(field->Object());
    Stage::I().Type("x");
    Stage::I().Tap(dropdown->Object());
    Stage::I().Step(20);
    Stage::I().Tap(Stage::I().Find("option1"));
    // The toggle was on, so its tap reports 0; the dropdown moves from index 2 to 1.
    ASSERT_EQ(told.size(), 3);
    EXPECT_EQ(told[0], "0");
    EXPECT_EQ(told[1], field->val);
    EXPECT_EQ(told[2], "1");
}

TEST_F(BindingsTest, ASliderTakesItsLimitsBeforeItsValue)
{
    auto *slider = Bound<AttachVisualSlider>("GameSlider { AttachVisualSlider { } }");
    slider->SetBody(50, 100, 10);
    EXPECT_EQ(slider->GetValue(), 50);
    // The limits of the first call still hold, so 5 is raised to the minimum of 10.
    slider->SetBody(5);
    EXPECT_EQ(slider->GetValue(), 10);
}
