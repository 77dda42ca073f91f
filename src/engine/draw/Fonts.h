#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Visuals.h"

struct SDL_Surface;

namespace engine {

// The faces in which texts are set. Wide has the letters that the others lack: Korean, Japanese, Chinese.
// The last two stand in for Title where it lacks an accent or a script.
enum class Face : uint8_t { Title, Label, Body, Wide, AccentedTitle, WideTitle };

// A language whose titles need many accents sets all of them in AccentedTitle, so that they look alike.
inline bool accentedTitles = false;

// Letters of one face and size, as they are measured and drawn.
struct Lettering {
  Face face = Face::Label;
  bool slant = false;
  int px = 36;
  bool operator==(const Lettering&) const = default;

  int Width(const std::string& text) const;
  SDL_Surface* Draw(const std::string& text) const;  // white
  int CapitalTop(std::string_view text) const;       // in the picture that Draw answers
  int CapitalHeight() const;
};

// A stretch of one line in one lettering and colour.
struct TextRun {
  std::string text;
  Lettering lettering;
  Color color;           // multiplied with the text's own one
  bool colored = false;  // by a tag: its hue replaces the text's own
  int line = 0;
  float x = 0, width = 0;  // from the line's left end
};

// A text broken into lines and runs, in px of the design.
struct TextLayout {
  std::vector<TextRun> runs;
  std::vector<float> widths;  // of the lines
  int px = 0;                 // font size after shrinking
  float capitals = 0;         // their height
  float spacing = 0;          // from line to line
  float Width() const;
  // From the top of the first line's capitals to the foot of the last one's.
  float Height() const;
  // What the painter last drew it at, so that a changing size is not drawn anew in every frame.
  mutable int shownPx = 0, askedPx = 0;
  mutable long askedIn = 0;  // frame
};

struct TextStyle {
  Face face;
  bool slant;
  int px;
  float wrapWidth;  // 0: only where the text says so
  bool operator==(const TextStyle&) const = default;
};
TextLayout LayOut(std::string_view text, const TextStyle& style);
// The same, in the largest size up to the style's that fits into the room.
TextLayout LayOutInside(std::string_view text, TextStyle style, Vec2 room);
// The same lines, as narrow as they can be without one more: no word stands alone under a full line.
TextLayout Evened(TextLayout layout, std::string_view text, TextStyle style);
TextLayout LayOut(const Text& text);  // as it is drawn: shrunk into its Rect, and wrapped into even lines

bool HasAllLetters(std::string_view text, Text::Font font);  // in its own face or in those that stand in for it
size_t CountLetters(std::string_view text);
size_t BytesOfLetters(std::string_view text, size_t count);  // how long its first letters are

}  // namespace engine
