#pragma once
#include "Behaviour.h"
#include "StoredUsingSkillData.h"
#include "Widgets.h"

// A skill in detail, with the star that keeps it from being replaced.
class SkillVisualManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Label *lblName MEMBER LblName)
    Q_PROPERTY(Label *lblCooldown MEMBER LblCooldown)
    Q_PROPERTY(Label *lblDesc MEMBER LblDesc)
    Q_PROPERTY(Label *lblStar MEMBER LblStar)

public:
    using Behaviour::Behaviour;
    QPointer<Label> LblName, LblCooldown, LblDesc, LblStar;
    std::shared_ptr<StoredUsingSkillData> ThisSkill;

    void SetData(const std::shared_ptr<StoredUsingSkillData> &Skill);
    Q_INVOKABLE void OnClickStar();

protected:
    void OnDisable() override;

private:
    void DrawStar();
};
