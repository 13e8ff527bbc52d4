/*
 * Derives an empty class, so WebViewManager's static calls can also be written through it.
 */
#pragma once
#include "WebViewManager.h"

class WV : public WebViewManager {};
