/*
 * Looks at the current screen as a player would and lists what is hard to read or to touch.
 * LayoutFlaws works from boxes alone: text size, fit, overlap, untranslated words and small touch
 * targets. Inspect adds contrast by drawing the screen twice, with and without its texts, and
 * comparing the pixels that differ. Boxes are all brought to design px first, so the limits hold
 * at any window size. Texts that are covered, fading or meant to fly about are left out from the
 * start.
 */
#include "play/Inspector.h"

#include <map>
#include <regex>
#include <set>

#include "battle/screens/BossAppearPopup.h"
#include "combat/effects/TextShowupManager.h"
#include "engine/core/Log.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Input.h"
#include "framework/text/LanguageSystem.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

namespace {

constexpr float kSmallestText = 28, kSmallestTarget = 96;  // design px
constexpr float kLeastContrast = 4.5f;
constexpr float kSlack = 3;                // design px by which boxes may cross: letters do not fill theirs
constexpr float kPictureScale = 2 / 3.0f;  // of the design; the smallest letters still reach their full colour

using Flaws = std::vector<std::string>;

// ---- Boxes on the screen, in design px from the upper left corner

Box WholeScreen() { return {0, 0, Screen::kDesignWidth, Screen::DesignHeight()}; }

// Turns all four corners, since a rotated box needs a larger upright one around it. Both axes are
// scaled by the width's ratio. Needs a main camera, which LayoutFlaws and Inspect make sure of.
Box OnScreen(const Pose& pose, Box box) {
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
    const Vec2 world = pose.Apply(Vec2{box.x, box.y} + corner * box.Size());
    const Vec2 at = Camera::Main()->ToScreen(world) * (Screen::kDesignWidth / Screen::width);
    low = {std::min(low.x, at.x), std::min(low.y, at.y)};
    high = {std::max(high.x, at.x), std::max(high.y, at.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Of boxes that lie apart, the width or the height is negative.
Box Common(Box a, Box b) {
  // Boxes from 0 to 10 and from 12 to 17 give a width of 10 - 12 = -2, so callers must test the
  // size before using it.
  const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::min(a.x + a.w, b.x + b.w) - x, std::min(a.y + a.h, b.y + b.h) - y};
}

Box Joined(Box a, Box b) {
  const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}

// Touching or crossing by up to 3 px in either direction is not a crossing.
bool Cross(Box a, Box b) { return Common(a, b).w > kSlack && Common(a, b).h > kSlack; }
// How much of the box lies outside: 100 px wide with 90 in the window gives 10. For boxes apart it
// exceeds the box's own size.
Vec2 CutOff(Box box, Box window) { return box.Size() - Common(box, window).Size(); }
bool Holds(Box window, Box box) { return CutOff(box, window).x <= kSlack && CutOff(box, window).y <= kSlack; }
// The clip is already in world coordinates, hence the empty pose.
Box WindowOf(const Shown& shown) { return Common(OnScreen({}, shown.clip), WholeScreen()); }
std::string Px(float px) { return std::to_string(std::lround(px)); }

// ---- The texts that a player is meant to read

struct Writing {
  Text* text;
  float px;                // font size as drawn
  std::vector<Box> cells;  // its lines in pieces about one font size wide
  Box box;                 // around them
  Box window;              // what masks and the screen's edges leave to be seen

  std::string Name() const { return Fmt("{0} \"{1}\"", text->object->Path(), text->text.substr(0, 40)); }
};

Writing WritingOf(Text* text, const Shown& shown) {
  const TextLayout layout = LayOut(*text);
  // Layout sizes are in px. Texts without a Rect live in the world and need them in world units.
  const float unit = Rect::Of(text->object) ? 1 : 1 / Screen::kWorldPx;
  const Box room = text->Bounds();
  // The share of a line's free room that lies to its left.
  const float toTheRight = text->align == Text::Align::Left ? 0 : text->align == Text::Align::Right ? 1 : 0.5f;
  float top = text->top ? room.y + room.h : room.Center().y + layout.Height() * unit / 2;
  // Measured with the scale alone. The full pose would make the upright box of a slanted text
  // taller than its letters.
  Writing writing{text, OnScreen({{}, 0, shown.pose.scale}, {0, 0, 0, layout.px * unit}).h};
  for (float linePx : layout.widths) {
    const float width = linePx * unit, height = layout.capitals * unit, left = room.x + (room.w - width) * toTheRight;
    // A line of 100 px in a 30 px font gets 3 cells, a short one at least 1. An empty line gets
    // none but still moves top down by its spacing.
    const int count = linePx > 0 ? std::max(1, static_cast<int>(linePx / layout.px)) : 0;
    for (int i = 0; i < count; i++)
      writing.cells.push_back(OnScreen(shown.pose, {left + width * i / count, top - height, width / count, height}));
    top -= layout.spacing * unit;
  }
  // Begins with a real cell, because joining onto an empty box would stretch the result to that
  // box's corner.
  if (!writing.cells.empty()) writing.box = writing.cells.front();
  for (Box cell : writing.cells) writing.box = Joined(writing.box, cell);
  writing.window = WindowOf(shown);
  return writing;
}

// These are meant to fly over others or to run out of the screen.
bool IsUnruly(const Text* text) { return text->Get<TextIngame>() || text->GetInParents<BossAppearPopup>(); }

// A picture of the text's own screen veils it only as a whole; what hides a part of it shows as a lack of contrast.
bool IsBehind(const Writing& writing, const Shown& front) {
  constexpr float kFaintestVeil = 0.2f;
  // Texts never count as a veil; CheckOverlap deals with them.
  if (front.alpha * front.visual->color.a < kFaintestVeil || dynamic_cast<Text*>(front.visual)) return false;
  const Box box = Common(OnScreen(front.pose, front.visual->Bounds()), WindowOf(front));
  const Box seen = Common(writing.box, writing.window);
  if (!Cross(box, seen)) return false;
  // Another canvas hides a text even by covering part of it, as a popup does with the screen
  // below. On the same canvas only full cover counts.
  return Holds(box, seen) || front.visual->GetInParents<Canvas>() != writing.text->GetInParents<Canvas>();
}

std::vector<Writing> WhatIsToBeRead() {
  // Ordered from back to front, which is why only later entries can hide a text. The list is
  // refilled by the next WhatIsShown, so nothing in this loop may call it.
  const std::vector<Shown>& shown = WhatIsShown();
  std::vector<Writing> writings;
  for (auto it = shown.begin(); it != shown.end(); ++it) {
    auto* text = dynamic_cast<Text*>(it->visual);
    if (!text || it->alpha < 0.99f || text->color.a < 0.3f || IsUnruly(text)) continue;
    Writing writing = WritingOf(text, *it);
    // Drops texts outside their window and those without letters, whose box is empty.
    if (!Cross(writing.box, writing.window)) continue;
    if (std::any_of(it + 1, shown.end(), [&](const Shown& front) { return IsBehind(writing, front); })) continue;
    writings.push_back(std::move(writing));
  }
  return writings;
}

// ---- Layout

// The world moves under the camera, and a list along its own direction: there an edge may cut a text.
float WronglyCutOff(const Writing& writing) {
  if (!writing.text->GetInParents<ScreenRoot>()) return 0;
  // Every list above the text forgives the loss along its own direction, so a text in a vertical
  // list may be cut at the top but not at the side.
  Vec2 cut = CutOff(writing.box, writing.window);
  for (const SceneObject* above = writing.text->object; above; above = above->parent())
    if (const auto* list = above->Get<ScrollView>()) cut = {list->horizontal ? 0 : cut.x, list->vertical ? 0 : cut.y};
  return std::max(cut.x, cut.y);
}

void CheckText(const Writing& writing, Flaws& flaws) {
  auto flaw = [&](const std::string& what) { flaws.push_back(writing.Name() + " " + what); };
  const Vec2 size = writing.text->Measure(), room = writing.text->Bounds().Size();
  // Half a pixel of tolerance: 27.6 passes, 27.4 doesn't.
  if (writing.px < kSmallestText - 0.5f) flaw(Fmt("is drawn at {0} px, under {1}", Px(writing.px), Px(kSmallestText)));
  if (size.x > room.x + kSlack || size.y > room.y + kSlack)
    flaw(Fmt("needs {0} x {1} px in a box of {2} x {3}", Px(size.x), Px(size.y), Px(room.x), Px(room.y)));
  if (const float cut = WronglyCutOff(writing); cut > kSlack) flaw(Fmt("loses {0} px at an edge", Px(cut)));
  // Without the closing brace, so that blanks with a format such as {1:0.0} are found too.
  for (const char* blank : {"{0", "{1", "{2"})
    if (writing.text->text.find(blank) != std::string::npos) flaw("has a blank that was not filled in");
}

// In small letters; tags are none.
std::set<std::string> WordsOf(const std::string& text) {
  // Runs of three or more plain letters. Accented letters split a word, but the dictionary's texts
  // are split the same way, so the pieces still match. Scripts without Latin letters yield
  // nothing.
  static const std::regex tag("<[^>]*>"), word("[A-Za-z]{3,}");
  // A blank replaces each tag, or the words on either side would grow together.
  const std::string plain = std::regex_replace(text, tag, " ");
  std::set<std::string> words;
  for (std::sregex_iterator it(plain.begin(), plain.end(), word), end; it != end; ++it) {
    std::string small = it->str();
    std::ranges::transform(small, small.begin(), [](char letter) { return static_cast<char>(std::tolower(letter)); });
    words.insert(small);
  }
  return words;
}

// What the language's own texts say, and the names that stay as they are.
std::set<std::string> WordsOfTheLanguage() {
  std::set<std::string> words = {"ironvale", "english", "iii", "guest", "captain", "marigol", "robin"};
  for (const auto& [key, text] : Language::GetLanguageDictionary()) words.merge(WordsOf(text));
  const Json units = Assets::ReadJson("Datas/Units");
  for (const Json& unit : units.at("assets")) words.merge(WordsOf(unit.value("unitName", "")));
  return words;
}

// A word that the language never says was left in English. The developer's own screens are.
void CheckLanguage(const Writing& writing, Flaws& flaws) {
  const Languages language = LanguageSystem::Initialized() ? LanguageSystem::Instance()->Type : Languages::en;
  const std::string path = writing.text->object->Path();
  if (language == Languages::en || path.find("/cheat/") != path.npos || path.find("Cheat") != path.npos) return;
  // Collecting the words is slow, so it happens once per language, at the first text checked in
  // it.
  static std::map<Languages, std::set<std::string>> known;
  const auto [words, isNew] = known.try_emplace(language);
  if (isNew) words->second = WordsOfTheLanguage();
  for (const std::string& word : WordsOf(writing.text->text))
    if (!words->second.contains(word)) flaws.push_back(Fmt("{0} is not translated: {1}", writing.Name(), word));
}

void CheckOverlap(const Writing& a, const Writing& b, Flaws& flaws) {
  if (!Cross(a.box, b.box)) return;
  const Box window = Common(a.window, b.window), common = Common(a.box, b.box);
  // The boxes are only a quick first test. Cells decide, since a short last line or a slanted text
  // leaves much of its box empty. What the masks hide is cut away first. One report per pair is
  // enough, and its size is that of the crossing boxes.
  for (Box one : a.cells)
    for (Box other : b.cells)
      if (Cross(Common(one, window), other))
        return flaws.push_back(
            Fmt("{0} runs into {1} on {2} x {3} px", a.Name(), b.Name(), Px(common.w), Px(common.h)));
}

// A target is as large as all its touchable visuals together.
void CheckTargets(Flaws& flaws) {
  const std::vector<Shown> shown = WhatIsShown();  // a copy: TargetAt collects them anew
  std::vector<std::pair<PointerTarget*, Box>> targets;
  for (const Shown& one : shown) {
    PointerTarget* target = one.touchable && one.alpha > 0.99f ? one.visual->GetInParents<PointerTarget>() : nullptr;
    if (!target) continue;
    const Box box = OnScreen(one.pose, one.visual->Bounds());
    // Adds each further visual to the box of the target that is already listed.
    const auto known = std::ranges::find(targets, target, &std::pair<PointerTarget*, Box>::first);
    if (known == targets.end()) targets.emplace_back(target, box);
    else known->second = Joined(known->second, box);
  }
  for (const auto& [target, box] : targets) {
    // A target whose centre is off the screen can't be judged, for instance one scrolled out of a
    // list.
    if (std::min(box.w, box.h) >= kSmallestTarget - 0.5f || !WholeScreen().Contains(box.Center())) continue;
    // Input counts in real screen px, so the design px are turned back. If something else answers
    // at the centre, this target is covered there and isn't reported.
    if (Input::TargetAt(box.Center() * (Screen::width / Screen::kDesignWidth)) != target) continue;
    flaws.push_back(Fmt("{0} is a target of {1} x {2} px, under {3}", target->object->Path(), Px(box.w), Px(box.h),
                        Px(kSmallestTarget)));
  }
}

// ---- Contrast

float Luminance(uint32_t pixel) {
  // Turns the 256 sRGB steps into linear light once. Up to step 10 the curve is a straight line, i
  // / 255 / 12.92, which is i / 3294.6.
  static const auto linear = [] {
    std::array<float, 256> table;
    for (int i = 0; i < 256; i++) table[i] = i <= 10 ? i / 3294.6f : std::pow((i / 255.0f + 0.055f) / 1.055f, 2.4f);
    return table;
  }();
  // Red, green and blue from the high to the low byte. The weights add up to 1, so white gives 1
  // and black 0.
  return 0.2126f * linear[pixel >> 16 & 255] + 0.7152f * linear[pixel >> 8 & 255] + 0.0722f * linear[pixel & 255];
}

// The same picture with and without its texts.
struct TwoPictures {
  std::vector<uint32_t> written, ground;
  int width;

  // Between the pixels that the letters changed and their ground, or among them: a rim or shadow is ground as well.
  float ContrastIn(Box cell) const {
    constexpr float kFlare = 0.05f;
    // From 1, for no difference, to 21, for black on white: 1.05 / 0.05. If the letters changed no
    // pixel, the starting values give 0.05 / 1.05 and the result stays 1, so a hidden text is
    // reported.
    float best = 1, darkest = 1 + kFlare, lightest = kFlare;
    // Design px become picture px. The cell must lie within the screen, because the index isn't
    // checked; CheckContrast cuts it to the window first.
    for (int y = cell.y * kPictureScale; y < static_cast<int>((cell.y + cell.h) * kPictureScale); y++)
      for (int x = cell.x * kPictureScale; x < static_cast<int>((cell.x + cell.w) * kPictureScale); x++) {
        const int i = y * width + x;
        if (written[i] == ground[i]) continue;
        const float letter = Luminance(written[i]) + kFlare, below = Luminance(ground[i]) + kFlare;
        best = std::max({best, letter / below, below / letter});
        darkest = std::min(darkest, letter), lightest = std::max(lightest, letter);
      }
    return std::max(best, lightest / darkest);
  }
};

// A button or group that is switched off, here or further up, may look faded on purpose.
bool IsSwitchedOff(const SceneObject* object) {
  for (; object; object = object->parent()) {
    if (const auto* group = object->Get<CanvasGroup>(); group && !group->interactable) return true;
    if (const auto* button = object->Get<ButtonBase>(); button && !button->interactable) return true;
  }
  return false;
}

// The worst quarter of a text is forgiven: a cell may hold nothing but a blank and a dot.
void CheckContrast(const Writing& writing, const TwoPictures& pictures, Flaws& flaws) {
  if (writing.text->visible >= 0 || IsSwitchedOff(writing.text->object)) return;
  std::vector<float> contrasts;
  for (Box cell : writing.cells)
    if (Holds(writing.window, cell)) contrasts.push_back(pictures.ContrastIn(Common(cell, writing.window)));
  if (contrasts.empty()) return;
  std::ranges::sort(contrasts);
  // With 8 cells sorted upwards this takes the third, so the two worst are forgiven. With fewer
  // than 4 it takes the very worst.
  const float contrast = contrasts[contrasts.size() / 4];
  // The tolerance fits the message's rounding: 4.46 would be printed as 4.5 and reported as under
  // 4.5.
  if (contrast < kLeastContrast - 0.05f)
    flaws.push_back(Fmt("{0} has a contrast of {1:0.0}, under {2:0.0} (or is partly hidden)", writing.Name(), contrast,
                        kLeastContrast));
}

}  // namespace

Inspector::Inspector() = default;
// Defined here, where Painter is a complete type, because deleting painter_ needs that.
Inspector::~Inspector() = default;

Flaws Inspector::LayoutFlaws() {
  if (!Camera::Main()) return {"there is no camera"};
  // Boxes are read right afterwards, so pending changes to the layout must be worked in first.
  Arranger::ArrangeAll();
  Flaws flaws;
  const std::vector<Writing> writings = WhatIsToBeRead();
  for (size_t i = 0; i < writings.size(); i++) {
    CheckText(writings[i], flaws);
    CheckLanguage(writings[i], flaws);
    // Looks only at earlier texts, so each pair is compared once.
    for (size_t before = 0; before < i; before++) CheckOverlap(writings[i], writings[before], flaws);
  }
  CheckTargets(flaws);
  return flaws;
}

Flaws Inspector::Inspect(const std::string& pngFile) {
  Flaws flaws = LayoutFlaws();
  if (!kDraws || !Camera::Main()) return flaws;
  // Also draws the picture with the texts, whose pixels the next line copies. They must be taken
  // before the second Draw overwrites them.
  Save(pngFile);
  TwoPictures pictures{painter_->Pixels(), {}, static_cast<int>(painter_->OutputSize().x)};
  // Gathered while the texts still have their colour, as faint ones would be left out.
  const std::vector<Writing> writings = WhatIsToBeRead();
  std::vector<float> alphas;
  // Hides just the texts under judgement. Others stay in both pictures and count as ground.
  for (const Writing& writing : writings) alphas.push_back(std::exchange(writing.text->color.a, 0));
  Draw();
  // Puts back each text's own alpha, in the order in which it was taken, so the inspection leaves
  // the screen as it was.
  for (size_t i = 0; i < writings.size(); i++) writings[i].text->color.a = alphas[i];
  pictures.ground = painter_->Pixels();
  for (const Writing& writing : writings) CheckContrast(writing, pictures, flaws);
  return flaws;
}

void Inspector::Save(const std::string& pngFile) {
  if (!kDraws) return;
  Arranger::ArrangeAll();
  Draw();
  painter_->Save(pngFile);
}

void Inspector::Draw() {
  const Vec2 size = WholeScreen().Size() * kPictureScale;
  // The screen pretends to have the picture's size while it is drawn. Both values must be restored
  // afterwards, since OnScreen and the touch test convert by Screen::width.
  const int width = std::exchange(Screen::width, std::lround(size.x));
  const int height = std::exchange(Screen::height, std::lround(size.y));
  // The picture's width follows from the fixed design width, so only a new height calls for a new
  // painter.
  if (!painter_ || painter_->OutputSize().y != Screen::height)
    painter_ = std::make_unique<Painter>(Screen::width, Screen::height);
  painter_->DrawFrame();
  Screen::width = width;
  Screen::height = height;
}

}  // namespace Vastel
