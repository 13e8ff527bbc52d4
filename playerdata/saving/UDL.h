/*
 * A short name for the loader; its static members are the base's.
 */
#pragma once
#include "CV1UserDataLoaderManager.h"

class UDL : public CV1UserDataLoaderManager {};
