#include "engine/content/Fields.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Layout.h"

namespace engine {

// Beams from the middle of its Rect to the edge. They are triangles: as a picture they would be the largest of the
// game.
class Rays : public Visual {
 public:
  int count = 12;

  Box Bounds() const override { return Need<Rect>()->Bounds(); }
  void Draw(Painter& painter) override {
    const Box box = Bounds();
    const Box aroundMiddle{-box.w / 2, -box.h / 2, box.w, box.h};
    for (int i = 0; i < count; i++)
      painter.Within({box.Center(), 360.0f * i / count},
                     [&] { painter.Sector({}, aroundMiddle, {.tint = color}, /*part=*/0.5f / count); });
  }
};

FIELDS(Rays, Visual, count)

}  // namespace engine
