/*
 * Gives Masters a second name; its static members stay shared, not copied.
 */
#pragma once
#include "Masters.h"

class MS : public Masters {};
