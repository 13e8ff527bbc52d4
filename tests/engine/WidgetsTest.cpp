/*
 * Drives the widgets as a player would, by touch, typing, paste and wheel, and compares what they
 * signal, hold and draw. Each case makes its widget from a piece of QML on the shared stage and
 * then steps frames by hand. Where something moves on by itself, the case waits until it rests
 * before it measures or goes on. A list's Vertical() runs from 1 at the top to 0 at the bottom.
 */
#include "TestMain.h"
#include "Dropdown.h"
#include "Frame.h"
#include "Picture.h"
#include "RecycledList.h"
#include "Slider.h"
#include "TextField.h"
#include "Toggle.h"
#include <QClipboard>
#include <QGuiApplication>
#include <QInputMethodEvent>

class WidgetsTest : public StageTest {
protected:
    // Gives null when the QML's root is not a T.
    template<class T> T *MakeA(const char *qml) { return qobject_cast<T *>(Make(qml)); }
    // What the connected signals told, in order. The widgets of a case share it, so it is cleared
    // before the next one.
    QStringList heard;
};

TEST_F(WidgetsTest, EachTellsOfChangesExceptSilentOnes)
{
    auto *toggle = MakeA<Toggle>("Toggle { width: 50; height: 50 }");
    QObject::connect(toggle, &Toggle::changed, toggle, [&](bool on) { heard << (on ? "on" : "off"); });
    Stage::I().Tap({25, 25});
    toggle->SetOn(false);
    toggle->SetOn(false);
    toggle->SetOnSilently(true);
    toggle->SetInteractable(false);
    Stage::I().Tap({25, 25});
    // The tap switches it on and the first SetOn(false) off. The second changes nothing, the
    // silent one doesn't tell, and the last tap meets a toggle that takes no touches.
    EXPECT_EQ(heard, QStringList({"on", "off"}));
    EXPECT_TRUE(toggle->IsOn());

    heard.clear();
    auto *field = MakeA<TextField>("TextField { y: 100; width: 200; height: 40; maximumLength: 4 }");
    QObject::connect(field, &TextField::changed, field, [&](const QString &text) { heard << text; });
    field->SetTextSilently("x");
    // The tap gives the field the focus, without which the typed letters wouldn't reach it. Each
    // letter is then heard by itself, behind the silent "x".
    Stage::I().Tap({100, 120});
    Stage::I().Type("ab");
    field->SetText("嘆き");
    EXPECT_EQ(heard, QStringList({"xa", "xab", "嘆き"}));
    Stage::I().Tap({300, 300});
    EXPECT_FALSE(field->hasActiveFocus()) << "a touch elsewhere ends the writing";
    QInputMethodEvent typed("いど", {});
    // Two of the four places are taken, so only the first two of these four letters fit.
    typed.setCommitString("井戸です");
    QCoreApplication::sendEvent(field, &typed);
    EXPECT_EQ(field->Text(), "嘆き井戸") << "no more than it may hold";
    // Three places are taken and the emoji needs two UTF-16 units, so it is left out whole.
    field->SetText("嘆き。");
    typed.setCommitString("😀");
    QCoreApplication::sendEvent(field, &typed);
    EXPECT_EQ(field->Text(), "嘆き。") << "nor half an emoji";

    // Raised so that the limit can't be what cuts the pasted text: the spaces and line breaks
    // around it must go by themselves.
    field->setMaxLength(100);
    for (const char *copied : {" XK-42\n", "\r\nXK-42 "}) {
        QGuiApplication::clipboard()->setText(copied);
        field->selectAll();
        field->paste();
        EXPECT_EQ(field->Text(), "XK-42");
    }
    field->SetText("Agnes\r\nthe Pale");
    EXPECT_EQ(field->Text(), "Agnes the Pale");

    heard.clear();
    auto *dropdown = MakeA<Dropdown>("Dropdown { options: ['a', 'b', 'c'] }");
    QObject::connect(dropdown, &Dropdown::changed, dropdown, [&](int index) { heard << QString::number(index); });
    dropdown->SetIndexSilently(2);
    dropdown->Choose(1);
    // Index 7 is beyond the three options and ends at the last, 2, which is also what is heard.
    dropdown->SetIndex(7);
    EXPECT_EQ(heard, QStringList({"1", "2"}));
    EXPECT_EQ(dropdown->Chosen(), "c");
    dropdown->SetOptions({"d"});
    EXPECT_EQ(dropdown->Chosen(), "d");
}

TEST_F(WidgetsTest, ASliderFollowsTheFingerWithinItsLimits)
{
    // The inset leaves 100 of the 120 units for values 0 to 10, thus 10 units for each. A finger
    // at 84 means 7.4 and gives 7, at 86 it means 7.6 and gives 8; beyond the ends the value stays
    // at 10 or 0.
    auto *slider = MakeA<Slider>("Slider { width: 120; height: 40; inset: 10; from: 0; to: 10; wholeNumbers: true }");
    QObject::connect(slider, &Slider::changed, slider, [&](double value) { heard << QString::number(value); });
    Stage::I().Press({60, 20});
    for (const double x : {84, 86, 400, -50}) Stage::I().MoveTo({x, 20});
    Stage::I().Release({-50, 20});
    EXPECT_EQ(heard, QStringList({"5", "7", "8", "10", "0"}));
    // The value 0 is now below the range and moves up to 3. The count at the end shows that this
    // wasn't signalled.
    slider->SetMin(3);
    EXPECT_EQ(slider->Value(), 3);
    slider->WholeNumbers = false;
    slider->SetValueSilently(3.1);
    // The slider keeps its value as a float, so 3.1 comes back slightly changed.
    EXPECT_EQ(slider->Value(), double(3.1f));
    EXPECT_EQ(heard.size(), 5);
}

TEST_F(WidgetsTest, AFingerThatScrollsOverASliderLeavesIt)
{
    Make("ScrollView { objectName: 'list'; width: 200; height: 200; Column { Slider { objectName: 'slider'; width: "
         "200; height: 100; value: 0.2 }"
         " Item { width: 200; height: 600 } } }");
    const auto *slider = qobject_cast<Slider *>(Stage::I().Find("slider"));
    const auto *list = qobject_cast<ScrollView *>(Stage::I().Find("list"));
    // Frames pass between the moves, so the drag takes time as a real one does. Ten steps of {1,
    // -6} go mostly upwards and belong to the list, ten of {6, -3} go mostly sideways and belong
    // to the slider.
    const auto drag = [](QPointF step) {
        QPointF place(100, 80);
        Stage::I().Press(place);
        for (int i = 0; i < 10; ++i) {
            Stage::I().Step();
            Stage::I().MoveTo(place += step);
        }
        Stage::I().Release(place);
        Stage::I().Step();
    };
    drag({1, -6});
    // The finger came down at 100 of 200, which would mean 0.5, so the press alone must not set
    // the value either.
    EXPECT_EQ(slider->Value(), 0.2f);
    EXPECT_LT(list->Vertical(), 1);
    Stage::I().StepUntil([&] { return !list->isMoving(); });
    qobject_cast<ScrollView *>(Stage::I().Find("list"))->SetVertical(1);
    drag({6, -3});
    // From 100 the finger went 60 to the right, and 160 of 200 is 0.8.
    EXPECT_FLOAT_EQ(slider->Value(), 0.8f);
    EXPECT_EQ(list->Vertical(), 1);
}

TEST_F(WidgetsTest, ALongListHoldsOnlyWhatIsInSightAndUsesItsViewsAgain)
{
    // Row 3 throws below, and an expected failure that doesn't come would itself fail the case.
    const ExpectedFailure failure("on purpose");
    auto *list = MakeA<RecycledList>("RecycledList { width: 100; height: 200 }");
    QSet<QQuickItem *> views;
    // The first function makes the view of a row, the second tells its height. Heights alone give
    // the places of all rows, without a view for each.
    list->Init(
        1000,
        [&](int row) {
            if (row == 3) throw std::runtime_error("on purpose");
            QQuickItem *view = list->Take("GameRow");
            // A view taken again still has the name of its former row, so it is set each time.
            view->setObjectName(QString::number(row));
            views << view;
            return view;
        },
        [](int row) { return row % 2 ? 30.0 : 50.0; });
    Stage::I().Step();
    // Rows of 50 and 30 by turns begin at 0, 50, 80, 130 and 160, so five touch the 200 in sight.
    // Without the failed one four views remain.
    EXPECT_EQ(views.size(), 4);
    EXPECT_EQ(list->RowView(2)->y(), 80);
    EXPECT_FALSE(list->RowView(3)) << "the row that failed is empty, the others stand";
    EXPECT_EQ(list->contentHeight(), 40000);

    // Small steps let each row pass through sight; were views not used again, there would be
    // hundreds instead of at most 8.
    for (double position = 1; position > 0; position -= 0.001) list->SetVertical(position);
    list->MoveTo(999);
    EXPECT_EQ(list->Vertical(), 0);
    EXPECT_EQ(list->RowView(999)->objectName(), "999");
    EXPECT_FALSE(list->RowView(0));
    EXPECT_LE(views.size(), 8);

    list->SetCount(2);
    // Two rows are 80 high, less than the list, so there is nothing to scroll and it stands at the
    // top.
    EXPECT_EQ(list->Vertical(), 1);
    EXPECT_EQ(list->RowView(1)->objectName(), "1");
}

TEST_F(WidgetsTest, AListStopsWhereItsContentEndsAndKeepsItsPlaceWhenItGrows)
{
    auto *list = MakeA<ScrollView>("ScrollView { width: 100; height: 100; Column { objectName: 'rows'; Repeater { "
                                   "model: 10; Item { width: 100; height: 50 } } } }");
    Stage::I().Step();
    EXPECT_EQ(list->Vertical(), 1);
    list->SetVertical(0.25);
    // Content of 500 in a view of 100 can move by 400, and 0.25 lies three quarters of the way
    // down: 300.
    EXPECT_EQ(list->contentY(), 300);
    list->Show(Stage::I().Find("rows")->childItems()[0]);
    EXPECT_EQ(list->Vertical(), 1);
    list->Show(Stage::I().Find("rows")->childItems()[9]);
    EXPECT_EQ(list->Vertical(), 0);

    list->SetVertical(1);
    Stage::I().Press({50, 90});
    // The frame after each move gives the drag a speed, which the list needs to move on after the
    // release.
    for (int y = 90; y > 10; y -= 10) {
        Stage::I().MoveTo({50, double(y)});
        Stage::I().Step();
    }
    Stage::I().Release({50, 10});
    const double released = list->Vertical();
    Stage::I().Step(10);
    EXPECT_LT(list->Vertical(), released) << "it moves on by itself";
    Stage::I().StepUntil([&] { return !list->isMoving(); });
    EXPECT_FALSE(list->isMoving());
}

TEST_F(WidgetsTest, QuickTurnsOfTheWheelAddUp)
{
    const auto *list = MakeA<ScrollView>("ScrollView { width: 100; height: 100; Item { width: 100; height: 90000 } }");
    const auto turn = [&](int framesBetween) {
        const double start = list->contentY();
        for (int i = 0; i < 10; ++i) {
            QWheelEvent notch(
                {50, 50}, {50, 50}, {}, {0, -120}, Qt::NoButton, Qt::NoModifier, Qt::NoScrollPhase, false);
            // The time comes from the frames' own clock, so the pause between two notches is as
            // long as the frames stepped between them.
            notch.setTimestamp(quint64(Frame::I().RealTime() * 1000));
            QCoreApplication::sendEvent(Stage::I().Window(), &notch);
            Stage::I().Step(framesBetween);
        }
        // Waiting for rest counts the whole way of these ten notches and lets the next turn start
        // from a standstill.
        Stage::I().StepUntil([&] { return !list->isMoving(); });
        return list->contentY() - start;
    };
    const double slow = turn(60);
    EXPECT_GT(slow, 100);
    EXPECT_GT(turn(3), 2 * slow);
}

TEST_F(WidgetsTest, APictureIsTintedAndCoversItsPlaceAsAsked)
{
    QImage red(20, 10, QImage::Format_ARGB32);
    // White takes on the tint exactly, so the colour drawn can be compared with the one set.
    red.fill(qRgb(255, 255, 255));
    auto *picture = MakeA<Picture>("Picture { width: 40; height: 40 }");
    const auto at = [](int x, int y) { return Stage::I().Picture().pixelColor(x, y).name(); };
    picture->SetPicture("white", red);
    picture->SetColor("#804020");
    EXPECT_EQ(at(20, 20), "#804020");
    // A picture of 20 by 10 fits into 40 by 40 as 40 by 20, from 10 to 30 down, so 4 lies above
    // it. Cropped, it covers that place too.
    EXPECT_EQ(at(20, 4), "#000000") << "wide pictures leave room above";
    picture->SetFill(Picture::Crop);
    EXPECT_EQ(at(20, 4), "#804020");
    picture->SetColor(QColor(255, 255, 255, 0));
    EXPECT_EQ(at(20, 20), "#000000");
    picture->SetColor(Qt::white);
    // An endless height must draw nothing and do no lasting harm: with 40 the picture is back.
    for (const double endless : {-qInf(), qInf()}) {
        picture->setHeight(endless);
        EXPECT_EQ(at(20, 20), "#000000");
    }
    picture->setHeight(40);
    EXPECT_EQ(at(20, 20), "#ffffff");
    QImage shadow(20, 20, QImage::Format_ARGB32);
    shadow.fill(qRgba(0, 0, 0, 128));
    picture->SetPicture("shadow", shadow);
    picture->SetColor("#808080");
    EXPECT_EQ(at(20, 20), "#000000") << "a shadow doesn't shine in its tint";
    picture->SetBlank();
    EXPECT_EQ(at(20, 20), "#000000");
    EXPECT_TRUE(picture->IsBlank() && picture->Name().isEmpty());
}
