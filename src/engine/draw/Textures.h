#pragma once
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/draw/Fonts.h"
#include "engine/draw/Visuals.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace engine {

// Pictures and letters turned into pixels for one renderer. What was not used for the longest time goes first when they
// grow too many. Letters leave before, a minute or two after their last use: a countdown has new ones each second.
class Textures {
 public:
  struct Raster {
    SDL_Texture* texture = nullptr;         // null when the picture is missing
    int width = 0, height = 0;              // px
    int capitalTop = 0, capitalHeight = 0;  // of letters
    long used = 0;                          // frame
  };
  // Without `settling` every picture is made in the very size that it is asked for.
  Textures(SDL_Renderer* renderer, bool settling) : renderer_(renderer), settling_(settling) {}
  ~Textures();
  Textures(const Textures&) = delete;

  // While its size changes from frame to frame, a picture comes in one near it, to be stretched.
  const Raster& Picture(Name sprite, Look look, int width, int height);
  const Raster& Letters(const std::string& text, const Lettering& lettering);
  // The font size in which a text should be drawn, given the one that would be exact.
  int SettledPx(const TextLayout& text, int exact) const;
  void EndFrame();
  void Clear();
  size_t bytes() const { return bytes_; }

 private:
  struct PictureKey {
    Name sprite;
    Look look;
    int width, height;
    bool operator==(const PictureKey&) const = default;
  };
  struct LettersView {
    std::string_view text;
    Lettering lettering;
    bool operator==(const LettersView&) const = default;
  };
  struct LettersKey {
    std::string text;
    Lettering lettering;
    operator LettersView() const { return {text, lettering}; }
  };
  struct Hash {
    using is_transparent = void;
    size_t operator()(const PictureKey& key) const;
    size_t operator()(const LettersView& key) const;
  };
  struct SameLetters {
    using is_transparent = void;
    bool operator()(const LettersView& a, const LettersView& b) const { return a == b; }
  };

  // Sizes that a picture lacked in this frame and in the one before.
  struct Missing {
    long frame = 0;
    std::vector<std::pair<int, int>> now, before;
  };
  bool IsChanging(const PictureKey& key);
  void Fill(Raster& raster, SDL_Surface* surface);  // takes the surface
  template <class Map>
  void DropUnused(Map& rasters, long before);

  SDL_Renderer* renderer_;
  bool settling_;
  long frame_ = 1;
  size_t bytes_ = 0;
  std::unordered_map<PictureKey, Raster, Hash> pictures_;
  std::unordered_map<LettersKey, Raster, Hash, SameLetters> letters_;
  std::unordered_map<PictureKey, Missing, Hash> missing_;  // for each sprite and look
};

}  // namespace engine
