#include "DialogManager.h"
#include "GridParamRowManager.h"
#include "PossItems.h"
#include "ScreenTest.h"
#include "SkillVisualManager.h"

class SharedRowsTest : public ScreenTest {
protected:
    GridParamRowManager *List()
    {
        QQuickItem *scene =
            Make("Item { width: 300; height: 400; Column { id: rows }"
                 " GridParamRowManager { gridList: rows; rowPrefab: Component {"
                 "   Item { width: 300; height: 40; GridParamRow { lblBody: body } GameLabel { id: body } } } } }");
        return SceneObject::Get<GridParamRowManager>(scene);
    }
    static QStringList Bodies(const GridParamRowManager &list)
    {
        Stage::I().Step(3);
        QStringList bodies;
        for (const auto &row : list.GridRows) bodies << SceneObject::Get<GridParamRow>(row)->LblBody->Text();
        return bodies;
    }
    struct Has {
        ParamKey Key;
        double Value;
    };
    static std::shared_ptr<StoredEquipData> Item(std::initializer_list<Has> states)
    {
        auto item = std::make_shared<StoredEquipData>();
        for (const auto &[key, value] : states) {
            auto state = std::make_shared<StoredStateData>();
            state->ParamKey = key.Text();
            state->EffectID = EffectRows::Row(key)->ID;
            state->value = value;
            item->States.append(state);
        }
        return item;
    }
};

TEST_F(SharedRowsTest, CompareAnItemWithTheOtherOne)
{
    GridParamRowManager *list = List();
    const auto worn = Item({{"STR", 10}, {"STR", 5}, {"DEX", 1.4}, {"PIE", 4}});
    const auto found = Item({{"STR", 14}, {"DEX", 1.6}, {"INT", 1}, {"PIE", 4.4}});
    const auto marks = [&] {
        QStringList marks;
        for (const QString &body : Bodies(*list))
            marks << body.left(body.indexOf(' ') + 1 + (body.startsWith('<') ? 8 : 0))
                         .remove("<color=#")
                         .remove("</color>");
        return marks.join("|").toStdString();
    };
    list->SetListForItem(*found, worn.get());
    EXPECT_EQ(marks(), "F00>- |0F0>+ |0FF>+ |/ ") << "sums of the key, as whole numbers";
    list->SetListForItem(*worn, nullptr, found.get());
    EXPECT_EQ(marks(), "F00>- |F00>- |0F0>+ |/ ");
    list->SetListForItem(*Item({{"INT", 1}}), nullptr, worn.get());
    EXPECT_EQ(marks(), "F0F>- ");
}

TEST_F(SharedRowsTest, NameTheMakerButExplainOnlyWhatHasAName)
{
    GridParamRowManager *list = List();
    const auto item = Item({{"STR", 10}});
    item->ByName = "Old Smith";
    list->SetListForItem(*item);
    EXPECT_EQ(Bodies(*list).last(), "<color=#FB0>Old Smith</color>");
    Stage::I().Tap(list->GridRows[1]);
    EXPECT_FALSE(IsShown(DialogManager::Instance()->GOPanel));
    Stage::I().Tap(list->GridRows[0]);
    EXPECT_TRUE(IsShown(DialogManager::Instance()->GOPanel));
}

TEST_F(SharedRowsTest, CountOnlyBurdensThatAreCarried)
{
    GridParamRowManager *list = List();
    const MasterRows curses = Masters::GetAll("spreadcurse");
    PossItems carried;
    for (int i = 0; i < 3; ++i) carried.Gain(curses[i]->ParamKey(), i);
    list->SetListForCurse(carried);
    EXPECT_EQ(Bodies(*list), QStringList({curses[1]->DispName(), curses[2]->DispName() + " x2"}));
}

TEST_F(SharedRowsTest, MarkWhatIsSpecialAboutASkill)
{
    const auto marks = [&](const QString &mod, void (*change)(StoredUsingSkillData &)) {
        const auto skill = Hold(hero, "SK000001", 0, mod);
        change(*skill);
        return QString(GridUsableSkillRow::Marks(*skill)).remove("</color>").remove("<color=").toStdString();
    };
    EXPECT_EQ(marks("", [](StoredUsingSkillData &) {}), "");
    EXPECT_EQ(marks("Handy", [](StoredUsingSkillData &) {}), "#0FF>T");
    EXPECT_EQ(marks("Disposable", [](StoredUsingSkillData &) {}), "#F00>C");
    EXPECT_EQ(marks("Scout", [](StoredUsingSkillData &) {}), "#FB0>F");
    EXPECT_EQ(marks("Mind", [](StoredUsingSkillData &) {}), "#0F0>B");
    EXPECT_EQ(marks("", [](StoredUsingSkillData &skill) { skill.AddSkillState("SkillPow-", 1, 3); }), "#F00>▼");
}

TEST_F(SharedRowsTest, LockTheSkillItselfByItsStar)
{
    QQuickItem *scene =
        Make("Item { SkillVisualManager { lblName: name; lblCooldown: cooldown; lblDesc: desc; lblStar: star }"
             " GameLabel { id: name } GameLabel { id: cooldown } GameLabel { id: desc } GameLabel { id: star } }");
    auto *details = SceneObject::Get<SkillVisualManager>(scene);
    const auto skill = Hold(hero, "SK000001");
    details->SetData(skill);
    EXPECT_EQ(details->LblName->Text(), skill->DispName());
    details->OnClickStar();
    EXPECT_TRUE(skill->Locked);
    SceneObject::SetActive(scene, false);
    EXPECT_EQ(details->LblName->Text(), "");
    details->OnClickStar();
    EXPECT_TRUE(skill->Locked) << "none is shown any more";
}
