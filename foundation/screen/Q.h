/*
 * Offers the static calls of QualityHelper under a shorter name and adds nothing.
 */
#pragma once
#include "QualityHelper.h"

class Q : public QualityHelper {};
