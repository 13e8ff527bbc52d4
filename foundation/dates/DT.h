#pragma once
#include "DateHelper.h"

class DT : public DateHelper {};
