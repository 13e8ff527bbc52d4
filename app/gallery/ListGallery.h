#pragma once
#include "GridPanelBase.h"
#include "Label.h"
#include "Picture.h"

// Opens every kind of list, choice and document, and shows pictures as they are asked for.
class ListGallery : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblAnswer, LblAnswer);  // what was chosen last
    WIRED(GridPanelBase, panel, Panel);
    WIRED(Picture, imgLate, ImgLate);

    Q_INVOKABLE void Fill(int rows);
    Q_INVOKABLE void SortableList(int rows);
    Q_INVOKABLE void TickList();
    Q_INVOKABLE void Choices(int rows);
    Q_INVOKABLE void LongChoices();
    Q_INVOKABLE void Document(const QString &name);
    Q_INVOKABLE void EveryRow();
    Q_INVOKABLE void NextPicture();

protected:
    void OnWake() override;

private:
    void Answer(const QString &text)
    {
        if (LblAnswer) LblAnswer->SetText(text);
    }
    int picture = 0;
};
