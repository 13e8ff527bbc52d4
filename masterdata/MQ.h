/*
 * Adds nothing to MasterQuery, so static calls through either name are the same.
 */
#pragma once
#include "MasterQuery.h"

class MQ : public MasterQuery {};
