#pragma once

namespace engine {}

// The game sees the engine's names unqualified.
namespace Vastel {
using namespace engine;
}
