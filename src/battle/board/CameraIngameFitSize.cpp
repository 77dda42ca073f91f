/*
 * Chooses the camera's size and its two heights from the screen's height-to-width ratio and opens
 * the battle with a zoom. WhenStarted has to fill the values before PlayIntro reads them.
 */
#include "battle/board/CameraIngameFitSize.h"

#include "data/ConstantRS.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"

namespace Vastel {

FIELDS(CameraIngameFitSize, Component, cam)

ScreenShape ScreenShape::Of(float ratio) {
  // Camera size, height over the recruit board, height over the fight.
  constexpr float kShapes[][3] = {{9.5f, -4, 5.3f}, {10, -3.6f, 5.25f}, {10.7f, -3.2f, 4.7f}, {11, -2.5f, 4.9f},
                                  {11.7f, -2, 5},   {12.25f, -1.5f, 5}, {13, -1, 5.7f},       {13, -0.5f, 5.5f}};
  const ResolutionType type = ResolutionOf(1, ratio);
  // ResolutionType is the index, so the rows must keep its order.
  const auto& shape = kShapes[static_cast<int>(type)];
  return {type, shape[0], shape[1], shape[2]};
}

void CameraIngameFitSize::PlayIntro() {
  cam->object->local.position.y = SwipeDownValue;
  if (RM::Instance()->mode == GameMode::Trial) {
    cam->size = CameraSize;
    return;
  }
  cam->size = 0.1f;
  // Both tweens drive one value: the size overshoots to 13.5 within a second, then settles at
  // CameraSize.
  Change(cam, &cam->size, 13.5f, 1);
  Change(cam, &cam->size, CameraSize, 0.5f).Delay(1);
  MoveY(cam->object, SwipeUpValue, 0.5f).Delay(2.5f).With(ConstantRS::Instance()->MoveCurve);
}

}  // namespace Vastel
