/*
 * Another name for CacheManager: waking one clears the same cache.
 */
#pragma once
#include "CacheManager.h"

class CC : public CacheManager {};
