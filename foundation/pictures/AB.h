#pragma once
#include "AssetBundleManager.h"

class AB : public AssetBundleManager {};
