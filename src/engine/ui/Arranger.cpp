#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(Arranger, Component)
FIELDS(ScreenRoot, Arranger)

namespace {

std::vector<Arranger*> live;    // in the order in which they were switched on: parents before what is below them
constexpr int kMostRounds = 8;  // for groups inside groups; what is still not settled goes on in the next frame

}  // namespace

void Arranger::WhenEnabled() { live.push_back(this); }
void Arranger::WhenDisabled() { std::erase(live, this); }

void Arranger::ArrangeAll() {
  for (int round = 0; round < kMostRounds; round++) {
    bool changed = false;
    for (size_t i = live.size(); i-- > 0;) changed |= live[i]->Arrange();  // the inner ones first
    if (!changed) return;
  }
}

bool ScreenRoot::Arrange() {
  if (const Camera* camera = Camera::Main()) {
    const float scale = camera->Units() / Screen::DesignHeight();
    object->local.scale = {scale, scale};
    object->SetPosition(camera->object->Position());
  }
  Rect* rect = Rect::Of(object);
  if (!rect) rect = object->Add<Rect>();
  const Vec2 size{Screen::kDesignWidth, Screen::DesignHeight()};
  if (rect->Size() == size) return false;
  rect->SetSize(size);
  return true;
}

}  // namespace engine
