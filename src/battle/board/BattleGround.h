#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The ground under the board, in cells: the enemies' dark one with a moon behind it, whose edge ours bites into. All
// its colours are mixed from three.
class BattleGround : public Visual {
 public:
  // Of the enemies' ground, the moon over it, and ours.
  Color night = Color::Hex(0x2a1a5e), moon = Color::Hex(0x5f1a6c), day = Color::Hex(0x4fcdb6);

  Box Bounds() const override { return {-kBeside, -1, 5 + 2 * kBeside, 18}; }
  void Draw(Painter& painter) override;

 private:
  static constexpr float kBeside = 4;  // cells on each side that wide screens may show
  void DrawNight(Painter& painter);
  void DrawDay(Painter& painter);
  void DrawFront(Painter& painter);
  void DrawGrowth(Painter& painter);
  Color OwnCell(int row, int lane) const;
};

}  // namespace Vastel
