#pragma once

#include "framework/core/Vastel.h"

namespace Vastel {

class BackgroundHitBox;
class CharacterBase;
class EBase;

// What the skills share that move fighters over the board or bring new ones.
namespace Places {

BackgroundHitBox* Of(const CharacterBase* fighter);
BackgroundHitBox* FreeBeside(const CharacterBase* fighter);   // of its own row if possible; null when all are taken
BackgroundHitBox* FirstBeside(const CharacterBase* fighter);  // the first free neighbour
void Leave(CharacterBase* fighter);                           // ends its step and frees its cell
// A new enemy on that cell, not yet awake. Null without a cell, and when the wave is decided.
EBase* Summon(EBase* prefab, BackgroundHitBox* cell);
// Any living unit on the board but that one; that one when it is the last.
CharacterBase* AnotherUnit(const CharacterBase* than);

}  // namespace Places

}  // namespace Vastel
