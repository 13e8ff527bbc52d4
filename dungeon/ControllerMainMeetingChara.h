#pragma once
#include "Behaviour.h"
#include "Widgets.h"
#include <memory>

struct StoredBattlerData;
struct m_union;

// A meeting with another player's adventurer. What can be asked of it depends on the unions of both.
class ControllerMainMeetingChara : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    enum { REQUEST, ALMS, SLAY, STEAL };  // the actions, in the order of their buttons

    std::shared_ptr<StoredBattlerData> Target;
    const m_union *TargetUnion = nullptr;
    WIRED(Picture, imgStand, ImgStand);
    WIRED(Label, lblBody, LblBody);
    WIRED_LIST(QQuickItem, actionButtons, ActionButtons);

    void OpenScreen(const std::shared_ptr<StoredBattlerData> &target, const QString &message);
    static void QueueGift(const StoredBattlerData &giver, bool prefersSkill);  // an offer of one of its things
    int RelationWithThisCorpse() const;                                        // 1 friendly, -1 hostile, 0 neutral
    Q_INVOKABLE void OnClickAction(int action);
    void DoActionRequest();
    void DoActionAlms();
    void DoActionSlain(bool steal);
};
