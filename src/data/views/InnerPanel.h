#pragma once

#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// A window that opens over the popup it lies in. It is no frame: the popup passes the back key on to it.
class InnerPanel : public Component {
 public:
  Ref<SceneObject> panel;
  Ref<ButtonBase> btnClose, tap2Hide;

  void WhenCreated() override;
  bool IsOpen() const { return open_; }
  void Show();
  bool Hide();  // answers whether it was open

 private:
  Tween Animate(float to);

  bool open_ = false;
  Tween tween_;
};

}  // namespace Vastel
