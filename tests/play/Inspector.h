#pragma once
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Painter;
}

namespace Vastel {

// Finds what a player could not read or hit on the screen as it is now: a text that is under 28 px, leaves its box, is
// cut off, runs into another, still holds "{0}", was left in English or has a contrast under 4.5, and a target under 96
// px. Each flaw is one line with the object's path and the measure. Left out is what lies behind a popup, a veil or an
// overlay, what fades or is scrolled away, and the numbers that fly through a fight. Switched-off buttons may be pale.
class Inspector {
 public:
#ifdef __SANITIZE_ADDRESS__
  static constexpr bool kDraws = false;  // the plain build has seen the same pixels
#else
  static constexpr bool kDraws = true;
#endif

  Inspector();
  ~Inspector();

  static std::vector<std::string> LayoutFlaws();                 // all but contrast: it draws nothing and is quick
  std::vector<std::string> Inspect(const std::string& pngFile);  // all flaws, and the picture
  void Save(const std::string& pngFile);

 private:
  void Draw();
  std::unique_ptr<engine::Painter> painter_;
};

}  // namespace Vastel
