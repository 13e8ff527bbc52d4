#pragma once
#include "Behaviour.h"
#include "StoredUsingSkillData.h"
#include "Widgets.h"

// A skill in detail, with the star that keeps it from being replaced.
class SkillVisualManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblCooldown, LblCooldown);
    WIRED(Label, lblDesc, LblDesc);
    WIRED(Label, lblStar, LblStar);
    std::shared_ptr<StoredUsingSkillData> ThisSkill;

    void SetData(const std::shared_ptr<StoredUsingSkillData> &Skill);
    Q_INVOKABLE void OnClickStar();

protected:
    void OnDisable() override;

private:
    void DrawStar();
};
