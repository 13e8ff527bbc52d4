#pragma once
#include "PSyndicateInfo.h"
#include "Picture.h"

class RowExDD2;
struct m_union;

// The town's screen of two memberships that have nothing to do with each other: the union, a side chosen in the save,
// and the syndicate, a group of players on the service with its chat.
class ControllerTownUnion : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    WIRED(Label, lblNameUnion, LblNameUnion);
    WIRED(Label, lblDescUnion, LblDescUnion);
    WIRED(Picture, imgIconUnion, ImgIconUnion);
    WIRED(PSyndicateInfo, syndicateInfo, SyndicateInfo);
    WIRED(QQuickItem, gmoSyndicateIn, GMOSyndicateIn);
    WIRED(QQuickItem, gmoSyndicateOut, GMOSyndicateOut);
    Syndicate2Service &Syndicate = Syndicate2Service::I();
    static constexpr auto KeyStoreChatCache = "Syndicate.Chat";
    static constexpr int ReloadChatSpan = 300;  // seconds from the last showing

    void SetVisual();
    void SetVisualSyndicate();
    Q_INVOKABLE void OnClickClose();

    // ---- the union
    Q_INVOKABLE void OnClickUnion();
    void OnSelectAction(bool ok, const QString &key);

    // ---- the syndicate
    Q_INVOKABLE void OnClickCreate();
    Q_INVOKABLE void OnClickJoin();
    Q_INVOKABLE void OnClickLeave();  // its owner disbands it
    Q_INVOKABLE void OnClickMemberList();
    void OnClickMemberRow(RowExDD2 *row);

    // ---- its chat
    Q_INVOKABLE void OnClickWhisper();
    void _OnClickWhisper(const ChatPosts &posts);
    void OnClickOneWhisper(RowExDD2 *row);
    void OnClickPostWhisper();

protected:
    void OnEnable() override;

private:
    using Action = std::function<void()>;
    using TextStep = void (ControllerTownUnion::*)(const QString &);

    void ChangeUnion(const m_union *chosen);
    bool MayEnter(bool isAllowed, const char *refusal);
    std::function<void(bool, const QString &)> Entering(TextStep enter);
    void UnlessInOne(const char *code, const Action &go);
    void Create(const QString &name);
    void Join(const QString &code);
    void Leave();
    void Kick(const QString &member);
    Action Finish(const char *message);
    Action Refused(const char *code, const char *body = nullptr);
    void LookAgain();
};
