/*
 * Keeps a texture for each picture and text in the size it was drawn in. A lookup makes what is
 * missing and stamps it with the running frame; EndFrame drops by these stamps and then moves the
 * frame on, so it belongs after all drawing of a frame. The byte count rises as textures are
 * filled and falls as they are dropped. With settling, changing sizes are held to a few steps.
 */
#include "engine/draw/Textures.h"

#include <SDL.h>

#include "engine/draw/Art.h"

namespace engine {

namespace {

constexpr size_t kMostBytes = 64 << 20;  // kept beyond what the running frame needs
constexpr long kForgotten = 3600;        // frames: letters that were not used for so long leave
constexpr int kLongest = 2400;           // px: what is larger, as under a camera that starts close by, is stretched

// The next size on a ladder: what grows or shrinks is made in few of them.
int Rung(int px) {
  // Each step is about 1.22 times the one before, and sizes go up to the next: 100 to 121 px all
  // become 122. The floor of 4 keeps the logarithm away from zero.
  constexpr float kStep = 0.2f;  // in the natural logarithm
  return static_cast<int>(std::lround(std::exp(std::ceil(std::log(std::max(px, 4)) / kStep) * kStep)));
}

}  // namespace

size_t Textures::Hash::operator()(const PictureKey& key) const {
  return (key.sprite.Hash() * 5 + static_cast<size_t>(key.look)) * 1000003 + key.width * 4099 + key.height;
}

// A stored key turns into this view as well, so both hash alike and a lookup need not copy the
// text.
size_t Textures::Hash::operator()(const LettersView& key) const {
  const Lettering& l = key.lettering;
  return std::hash<std::string_view>()(key.text) + l.px * 8 + static_cast<size_t>(l.face) * 2 + l.slant;
}

Textures::~Textures() { Clear(); }

void Textures::Clear() {
  // No stamp is later than the running frame, so a limit one beyond it drops everything. The
  // renderer must still exist, as the textures belong to it.
  DropUnused(pictures_, frame_ + 1);
  DropUnused(letters_, frame_ + 1);
}

const Textures::Raster& Textures::Picture(Name sprite, Look look, int width, int height) {
  PictureKey key{sprite, look, std::min(width, kLongest), std::min(height, kLongest)};
  auto found = pictures_.find(key);
  if (found == pictures_.end() && settling_ && IsChanging(key)) {
    key.width = Rung(key.width);
    key.height = Rung(key.height);
    found = pictures_.find(key);
  }
  if (found == pictures_.end()) {
    // The entry stays even when there is no art, with a null texture, so that the search is not
    // repeated in every frame.
    found = pictures_.try_emplace(key).first;
    const Art* art = Art::Find(sprite);
    Fill(found->second, art ? art->Draw(look, key.width, key.height) : nullptr);
  }
  found->second.used = frame_;
  return found->second;
}

// A new size after other new ones in the frame before: something grows or shrinks.
bool Textures::IsChanging(const PictureKey& key) {
  Missing& missing = missing_[{key.sprite, key.look, 0, 0}];
  if (missing.frame != frame_) {
    missing.before.swap(missing.now);
    // Sizes from an older frame say nothing about a change going on now.
    if (missing.frame != frame_ - 1) missing.before.clear();
    missing.now.clear();
    missing.frame = frame_;
  }
  std::pair size{key.width, key.height};
  missing.now.push_back(size);
  // For 100, 104, 108 in successive frames the first is made exactly, the others share the rung
  // 122. When 108 is asked for again, it is found in the frame before and made exactly.
  return !missing.before.empty() && std::ranges::find(missing.before, size) == missing.before.end();
}

const Textures::Raster& Textures::Letters(const std::string& text, const Lettering& lettering) {
  auto found = letters_.find(LettersView{text, lettering});
  if (found == letters_.end()) {
    found = letters_.try_emplace({text, lettering}).first;
    Fill(found->second, lettering.Draw(text));
    found->second.capitalTop = lettering.CapitalTop(text);
    found->second.capitalHeight = lettering.CapitalHeight();
  }
  found->second.used = frame_;
  return found->second;
}

int Textures::SettledPx(const TextLayout& text, int exact) const {
  if (!settling_) return exact;
  if (std::exchange(text.askedIn, frame_) == frame_) return text.shownPx;  // for its shadow, before
  const bool stands = std::exchange(text.askedPx, exact) == exact;
  // Letters shown at 40 px stay for an exact 49, as 9 is less than a fifth of it, but are made
  // anew for 51.
  const bool isNear = std::abs(text.shownPx - exact) < 0.2f * exact;
  if (stands || !isNear) text.shownPx = exact;
  return text.shownPx;
}

void Textures::Fill(Raster& raster, SDL_Surface* surface) {
  if (!surface) return;
  raster.texture = SDL_CreateTextureFromSurface(renderer_, surface);
  raster.width = surface->w;
  raster.height = surface->h;
  bytes_ += size_t{4} * raster.width * raster.height;
  SDL_FreeSurface(surface);
  SDL_SetTextureBlendMode(raster.texture, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(raster.texture, SDL_ScaleModeLinear);
}

template <class Map>
void Textures::DropUnused(Map& rasters, long before) {
  std::erase_if(rasters, [&](const auto& entry) {
    const Raster& raster = entry.second;
    if (raster.used >= before) return false;
    // Must take off just what Fill added, so a raster's size may not change in between.
    bytes_ -= size_t{4} * raster.width * raster.height;
    if (raster.texture) SDL_DestroyTexture(raster.texture);
    return true;
  });
}

void Textures::EndFrame() {
  if (frame_ % kForgotten == 0) DropUnused(letters_, frame_ - kForgotten);
  // The limit tightens over 600, 150, 37, 9 and 2 frames until enough is freed. What was used in
  // this frame or the two before stays, even above the budget.
  for (long age = 600; bytes_ > kMostBytes && age >= 1; age /= 4) {
    DropUnused(letters_, frame_ - age);
    DropUnused(pictures_, frame_ - age);
  }
  frame_++;
}

}  // namespace engine
