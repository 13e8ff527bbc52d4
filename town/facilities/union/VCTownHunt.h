#pragma once
#include "AttachVisualText.h"
#include "Event.h"
#include "Syndicate2Service.h"

class RowExDD2;

// The town's screen of the two dungeons that are made from a seed: the player's own hunt, new every week, and the one
// taken over from a member of the syndicate. Adventurers are sent there from their creation.
class VCTownHunt : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    static constexpr auto KEY_TUTORIAL = "Tutorial.Hunt";
    Syndicate2Service &Syndicate = Syndicate2Service::I();
    WIRED(AttachVisualText, lblBtnMy, LblBtnMy);
    WIRED(AttachVisualText, lblBtnYour, LblBtnYour);
    Event<> OnClosing;

    void ResetEvent() { OnClosing.RemoveAllListeners(); }
    void SetVisual();
    void OpenTutorialWindow();  // once a save
    Q_INVOKABLE void OnClickBtnMy();
    Q_INVOKABLE void OnClickBtnYour();  // chooses a friend's hunt, or gives up the chosen one
    void OnClickMemberRow(RowExDD2 *row);
    Q_INVOKABLE void OnClickHelp();
    Q_INVOKABLE void OnClickClose();

protected:
    void OnEnable() override;

private:
    void AskToRemove();
};
