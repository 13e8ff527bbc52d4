/*
 * A subclass that adds nothing to DUVManager and changes nothing.
 */
#pragma once
#include "DUVManager.h"

class DUV : public DUVManager {};
