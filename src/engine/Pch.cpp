#include "engine/Pch.h"
