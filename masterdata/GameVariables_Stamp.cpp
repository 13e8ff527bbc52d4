/*
 * Stamps LastUpdated with the machine's local time, by adding the UTC offset to UTC now.
 */
#include "DateTime.h"
#include "GameVariables.h"
#include "Machine.h"

void GameVariables::_SetLastUpdated()
{
    const Machine &machine = Machine::I();
    LastUpdated = DateTime::FromUnix(machine.UtcNow() + machine.UtcOffset(), DateTime::Kind::Local).ToText("u");
}
