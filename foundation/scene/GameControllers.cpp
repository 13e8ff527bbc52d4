#include "GameControllers.h"
#include "SceneObject.h"

void GameControllers::Destroy()
{
    const QList<Behaviour *> walk = Behaviour::All();
    for (Behaviour *behaviour : walk)
        if (behaviour->inherits("ControllerTown") || behaviour->inherits("ControllerMain"))
            SceneObject::Destroy(behaviour->Object());
}
