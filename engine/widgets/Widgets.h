#pragma once
#include <QPointer>
#include <QtCore/qobjectdefs.h>

// The widgets' names, for the headers of screens whose fields are set with the scene:
//
//   Q_PROPERTY(Label *lblName MEMBER LblName)
//   QPointer<Label> LblName;
class Button;
class Dropdown;
class Label;
class Picture;
class PointerArea;
class QQmlComponent;
class QQuickItem;
class RecycledList;
class ScrollView;
class Slider;
class TextField;
class Toggle;
Q_MOC_INCLUDE("Button.h")
Q_MOC_INCLUDE("Dropdown.h")
Q_MOC_INCLUDE("Label.h")
Q_MOC_INCLUDE("Picture.h")
Q_MOC_INCLUDE("RecycledList.h")
Q_MOC_INCLUDE("Slider.h")
Q_MOC_INCLUDE("TextField.h")
Q_MOC_INCLUDE("Toggle.h")
Q_MOC_INCLUDE(<QQmlComponent>)
