/*
 * An empty subclass that makes SingleSessionManager available under a short name.
 */
#pragma once
#include "SingleSessionManager.h"

class SSS : public SingleSessionManager {};
