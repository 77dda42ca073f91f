/*
 * Paints the ground in cell units, where a cell's middle lies on whole numbers and its edges half
 * a cell away. The dark ground comes first, then the player's, then the toothed border and the
 * growth at the sides, each over what was painted before. The front must follow both grounds
 * because its teeth reach up into the dark one.
 */
#include "battle/board/BattleGround.h"

#include "engine/content/Fields.h"
#include "engine/draw/Painter.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(BattleGround, Visual, night, moon, day)

namespace {
// The half puts the border on the edge between rows MaxH - 1 and MaxH.
constexpr float kFront = Constant::MaxH - 0.5f;  // where both grounds meet
constexpr float kTeeth = 0.26f;
constexpr float kFar = 17;  // the last row that is ever seen
constexpr Color kWhite = Color::Hex(0xffffff);

// The same hue, its strongest part as bright as it may be on our ground.
Color Lit(Color color) {
  // The floor of 0.01 avoids dividing by zero for black. A strongest part of 0.5 gives k of about
  // 1.77 and ends at 0.886.
  float k = 226 / 255.0f / std::max({color.r, color.g, color.b, 0.01f});
  return {color.r * k, color.g * k, color.b * k};
}
}  // namespace

void BattleGround::Draw(Painter& painter) {
  DrawNight(painter);
  DrawDay(painter);
  DrawFront(painter);
  DrawGrowth(painter);
}

void BattleGround::DrawNight(Painter& painter) {
  painter.Plain({-kBeside, kFront, 5 + 2 * kBeside, kFar - kFront}, night);
  painter.Picture("sun", {0.15f, 5.85f, 3.7f, 3.7f}, {moon});
  // Even rows start at lane 1 and odd rows at lane 0, which lightens every other cell like a
  // chessboard.
  for (int row = Constant::MaxH; row < kFar; row++)
    for (int lane = (row + 1) % 2; lane < Constant::MaxX; lane += 2)
      painter.Plain({lane - 0.5f, row - 0.5f, 1, 1}, kWhite.WithAlpha(0.047f));
  const Color rocks = Lerp(night, Color::Hex(0x8a6cff), 0.3f);
  for (float row = Constant::MaxH; row < kFar; row++) {
    painter.Picture("edge_foe", {-1.514f, row, 1, 1}, {rocks});
    painter.Picture("edge_foe", {4.514f, row + 0.3f, 1, 1}, {rocks, Look::Plain, true});
  }
}

void BattleGround::DrawDay(Painter& painter) {
  painter.Plain({-kBeside, -0.5f, 5 + 2 * kBeside, kFront + 0.5f}, day);
  for (int row = 0; row < Constant::MaxH; row++)
    for (int lane = 0; lane < Constant::MaxX; lane++)
      painter.Plain({lane - 0.5f, row - 0.5f, 1, 1}, OwnCell(row, lane));
}

void BattleGround::DrawGrowth(Painter& painter) {
  const Color growth = Lerp(day, Color::Hex(0x106070), 0.4f);
  // Steps of 0.8 with pictures 1 high overlap by 0.2, so no gap shows.
  for (float row = -0.5f; row < kFront - 0.5f; row += 0.8f) {
    painter.Picture("edge_own", {-1.634f, row, 1, 1}, {growth});
    painter.Picture("edge_own", {4.634f, row, 1, 1}, {growth, Look::Plain, true});
  }
  painter.Plain({-kBeside, -0.8f, 5 + 2 * kBeside, 0.3f}, growth);
}

void BattleGround::DrawFront(Painter& painter) {
  // Runs from lane -4 to 8, so the border also covers the sides that wide screens show.
  for (int lane = -static_cast<int>(kBeside); lane < Constant::MaxX + kBeside; lane++) {
    const bool board = lane >= 0 && lane < Constant::MaxX;
    const float left = lane - 0.5f, shine = 0.07f;
    // Takes the colour of the last own row, so the teeth look like part of those cells.
    painter.Plain({left, kFront, 1, kTeeth}, board ? OwnCell(Constant::MaxH - 1, lane) : day);
    painter.Picture("wedge", {left, kFront, 1, kTeeth}, {moon});
    // Starts 0.07 higher with the same top, which leaves a rim of the moon's colour below it.
    painter.Picture("wedge", {left, kFront + shine, 1, kTeeth - shine}, {night});
  }
}

Color BattleGround::OwnCell(int row, int lane) const { return Lerp(Lit(day), kWhite, (row + lane) % 2 ? 0.2f : 0.38f); }

}  // namespace Vastel
