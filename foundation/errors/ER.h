#pragma once
#include "ErrorManager.h"

class ER : public ErrorManager {};
