#include "BrackwellCommonException.h"
#include "Button.h"
#include "ClosingStep.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "Label.h"
#include "PlayedChara.h"
#include "ScrollView.h"
#include "TextureManager.h"

static void SetAnswer(Button *button, const QString &text)
{
    SceneObject::SetActive(button, !text.isEmpty());
    button->SetText(text);
}

void ControllerMain::SetConfirmableEventScene(
    const QString &img, const QString &body, const QString &btn1, const QString &btn2)
{
    LblEventSupport->SetText("");
    TextureManager::SetImage(ImgEventCore, img);
    LblEvent->SetText(body);
    RectEventTxt->SetVertical(1);
    SetAnswer(BtnEvent1, btn1);
    SetAnswer(BtnEvent2, btn2);
}

void ControllerMain::EndEventBehindFade()
{
    ControllerMainv3::Instance()->BehindFade([] { ControllerMainv3::Instance()->OnDoneRoomEvent(); });
}

void ControllerMain::CloseNotice(bool)
{
    Chara().RemoveRecentEvent();
    SetHeaderValue();
    EndEventBehindFade();
}

const QHash<QString, ControllerMain::Answer> &ControllerMain::Answers()
{
    using C = ControllerMain;
    // clang-format off
    static const QHash<QString, Answer> answers = {
        {ROOM_TYPE_EVENT_BY_MASTER, &C::OnClickNewConfirmableEvent},
        {ROOM_TYPE_SPREAD_CURSE, &C::OnClickConfirmableEvent_Spread_curse},
        {ROOM_TYPE_GAIN_ITEM, &C::CloseNotice},
        {ROOM_TYPE_OPENED_CONQUEST, &C::CloseNotice},
        {ROOM_TYPE_OPENED_DISASTER, &C::CloseNotice},
        {ROOM_TYPE_AFTER_PROPHET, &C::CloseNotice},
        {ROOM_TYPE_DUNGEON_BOSS_AFTER, &C::CloseNotice},
        {ROOM_TYPE_DUNGEON_BOSS_100_AFTER, &C::CloseNotice},
        {ROOM_TYPE_ENTER_NIGHTMARE, &C::CloseNotice},
        {ROOM_TYPE_ENTER_HELL, &C::CloseNotice},
        {ROOM_TYPE_ENTER_KARMA, &C::CloseNotice},
        {ROOM_TYPE_SPREAD_CURSE_RESULT, &C::CloseNotice},
        {"Confirm", &C::CloseNotice},
        {ROOM_TYPE_ROAMER, &C::OnClickConfirmableEvent_Roamer},
        {ROOM_TYPE_VERSUS_BATTLE, &C::OnClickConfirmableEvent_Roamer},
        {ROOM_TYPE_OPENED_PLAYER_CORPSE, &C::OnClickConfirmableEvent_Opened_player_corpse},
        {ROOM_TYPE_DEFEAT, &C::OnClickConfirmableEvent_Defeat},
        {ROOM_TYPE_PROPHET, &C::OnClickConfirmableEvent_Prophet},
        {ROOM_TYPE_DUNGEON_BOSS, &C::OnClickConfirmableEvent_Dungeon_boss},
        {ROOM_TYPE_DUNGEON_BOSS_100, &C::OnClickConfirmableEvent_Dungeon_boss_100},
        {ROOM_TYPE_HALL_OF_FAME, &C::OnClickConfirmableEvent_Hall_of_fame},
        {ROOM_TYPE_REGISTER_VERSUS, &C::OnClickConfirmableEvent_Register_versus},
        {ROOM_TYPE_REVIVE, &C::OnClickConfirmableEvent_Revive},
    };
    // clang-format on
    return answers;
}

// By the kind of the event, else by its number of the classic events.
void ControllerMain::OnClickConfirmableEvent(bool result)
{
    ClosingStep("DGN-CFM-001", [=, this] {
        const Answer classic = ClassicAnswers().value(Chara().NewRecentRoomEventType());
        if (const Answer answer = Answers().value(Chara().NewRecentRoomType(), classic)) (this->*answer)(result);
    });
}
