#pragma once

// Places for checks that a developer writes by hand and throws away again.
class LangTestScript {};
class ControllerAdmin {};

namespace Tests {
class CV1_BattleTestScript {};
class CV1_TownTestScript {};
}
