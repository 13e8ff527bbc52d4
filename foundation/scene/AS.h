#pragma once
#include "AsyncManager.h"

class AS : public AsyncManager {};
