/*
 * Registers with EscKeyManager while enabled and, on the back key, calls the method named in
 * Message on the behaviours of its object through Qt's meta-object.
 */
#include "EscKeyChild.h"
#include "EscKeyManager.h"
#include "SceneObject.h"
#include <QMetaMethod>

void EscKeyChild::OnEnable()
{
    if (EscKeyManager *manager = EscKeyManager::Instance()) manager->AddChildren(this);
}

void EscKeyChild::OnDisable()
{
    if (EscKeyManager *manager = EscKeyManager::Instance()) manager->RemoveChildren(this);
}

void EscKeyChild::DoAction()
{
    bool found = false;
    for (Behaviour *behaviour : SceneObject::Behaviours(Object())) {
        // Finds only methods that moc knows, and only without parameters: the Message Close looks
        // for Close().
        const int method = behaviour->metaObject()->indexOfMethod((Message + "()").toLatin1());
        if (method < 0) continue;
        found = true;
        behaviour->metaObject()->method(method).invoke(behaviour);
    }
    if (!found) qCritical("The back key finds no handler %s", qPrintable(Message));
}
