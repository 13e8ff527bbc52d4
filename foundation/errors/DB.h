#pragma once
#include "DebugHelper.h"

class DB : public DebugHelper {};
