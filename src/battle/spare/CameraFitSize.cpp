/*
 * Runs the base fit, then passes resolutionType to currency if it and the camera are set.
 */
#include "battle/spare/CameraFitSize.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(CameraFitSize, Component, cam, currency)

void CameraFitSize::Solve() {
  CameraFit::Solve();
  if (cam && currency) currency->Solve(resolutionType);
}

}  // namespace Vastel
