#include "engine/draw/Fonts.h"

#include <SDL_ttf.h>

#include <unordered_map>

#include "engine/content/Package.h"
#include "engine/core/Log.h"

namespace engine {

namespace {

constexpr int kFaces = 6, kSmallestPx = 14;

struct FaceFile {
  const char *name, *folder;  // the system's folder: a font that a package of the game brings along goes first
  float scale = 1;            // titles are laid out for plain capitals, so taller letters are set smaller
  float stroke = 0;           // around the letters, as a part of their size: bolder, but thick ones fill dense signs
};
constexpr std::array<FaceFile, kFaces> kFiles{{
    {"BebasNeue-Bold.otf", "/usr/share/fonts/opentype/bebas-neue/"},
    {"LeagueSpartan-Bold.otf", "/usr/share/fonts/opentype/league-spartan/"},
    {"LeagueSpartan-SemiBold.otf", "/usr/share/fonts/opentype/league-spartan/"},
    {"wqy-microhei.ttc", "/usr/share/fonts/truetype/wqy/", 0.92f},
    {"RobotoCondensed-Bold.ttf", "/usr/share/fonts/truetype/roboto/unhinted/", 0.84f},
    {"wqy-microhei.ttc", "/usr/share/fonts/truetype/wqy/", 0.76f, 0.0175f},
}};
constexpr const char* kSpareFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";

struct OpenFace {
  TTF_Font* font = nullptr;
  int px = 0, capitalTop = 0, capitalHeight = 0;
};

// From memory: a font that stays in its file seeks there for every letter of every size.
TTF_Font* OpenFile(const std::string& path, int px) {
  static auto& files = *new std::unordered_map<std::string, std::string>;  // kept as long as their fonts, for good
  auto [file, isNew] = files.try_emplace(path);
  std::string& bytes = file->second;
  if (isNew) bytes = ReadPackaged(path);
  return bytes.empty() ? nullptr : TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), bytes.size()), /*freesrc=*/1, px);
}

TTF_Font* Open(const FaceFile& file, int px) {
  if (!TTF_WasInit()) TTF_Init();
  for (const std::string& path : {Assets::Folder() + "/Fonts/" + file.name, std::string(file.folder) + file.name})
    if (TTF_Font* font = OpenFile(path, px)) return font;
  LogWarning("the font {0} is missing", file.name);
  return OpenFile(kSpareFile, px);
}

// One face is open once for upright and once for slanted letters, and changes its size as needed.
OpenFace& Opened(const Lettering& l) {
  static std::array<OpenFace, kFaces * 2> open;
  OpenFace& face = open[static_cast<int>(l.face) * 2 + l.slant];
  if (face.px == l.px) return face;
  face.px = l.px;
  const FaceFile& file = kFiles[static_cast<int>(l.face)];
  const int px = std::max<int>(1, std::lround(l.px * file.scale));
  if (face.font) TTF_SetFontSize(face.font, px);
  else face.font = Open(file, px);
  if (!face.font) return face;
  TTF_SetFontStyle(face.font, TTF_STYLE_NORMAL);
  int left, right, low, high, advance;
  TTF_GlyphMetrics(face.font, 'H', &left, &right, &low, &high, &advance);
  face.capitalTop = TTF_FontAscent(face.font) - high;
  face.capitalHeight = high;
  TTF_SetFontStyle(face.font, l.slant ? TTF_STYLE_ITALIC : TTF_STYLE_NORMAL);
  return face;
}

bool Has(Face face, char32_t letter, int px) {
  TTF_Font* font = Opened({face, false, px}).font;
  return font && TTF_GlyphIsProvided32(font, letter);
}

// The first face that has the letter.
Face FaceFor(char32_t letter, Face wanted, int px) {
  if (letter < 128) return wanted;
  const bool title = wanted == Face::Title || wanted == Face::AccentedTitle;
  for (Face face : {wanted, title ? Face::AccentedTitle : Face::Label, title ? Face::WideTitle : Face::Wide})
    if (Has(face, letter, px)) return face;
  return wanted;
}

// Reads one letter and moves on; a broken sequence counts byte by byte.
char32_t NextLetter(std::string_view text, size_t& at) {
  auto first = static_cast<unsigned char>(text[at++]);
  int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
  char32_t letter = more ? first & (0x3F >> more) : first;
  for (; more && at < text.size() && (text[at] & 0xC0) == 0x80; more--) letter = letter << 6 | (text[at++] & 0x3F);
  return letter;
}

// The title face has only capitals, so the one that stands in for it shows nothing else.
char32_t CapitalOf(char32_t letter) {
  if (letter < 0x80) return std::toupper(static_cast<int>(letter));
  if (letter == U'ư') return U'Ư';
  if (letter >= U'à' && letter < 0x100) return letter - 0x20;
  const bool inPairs = (letter >= 0x100 && letter < U'Ư') || (letter >= U'Ạ' && letter <= U'ỹ');
  return inPairs ? letter & ~1 : letter;
}

std::string Encoded(char32_t letter) {
  if (letter < 0x80) return {static_cast<char>(letter)};
  const auto rest = [letter](int shift) { return static_cast<char>(0x80 | (letter >> shift & 0x3F)); };
  if (letter < 0x800) return {static_cast<char>(0xC0 | letter >> 6), rest(0)};
  if (letter < 0x10000) return {static_cast<char>(0xE0 | letter >> 12), rest(6), rest(0)};
  return {static_cast<char>(0xF0 | letter >> 18), rest(12), rest(6), rest(0)};
}

// Titles have few accents: a text that needs more is set in another face as a whole instead of letter by letter.
Face FaceForAll(std::string_view text, Face wanted, int px) {
  for (size_t at = 0; at < text.size();)
    if (char32_t letter = NextLetter(text, at); FaceFor(letter, wanted, px) == Face::AccentedTitle)
      return Face::AccentedTitle;
  return wanted;
}

enum class Script { Other, Hiragana, Katakana, Ideographs };

Script ScriptOf(char32_t letter) {
  if (letter >= U'ぁ' && letter <= U'ゟ') return Script::Hiragana;
  if (letter >= U'゠' && letter <= U'ヿ') return Script::Katakana;
  return letter >= 0x3400 && letter < 0xA000 ? Script::Ideographs : Script::Other;
}

// Japanese sets no blanks: its phrases end with a mark or hiragana, and their words where the script changes. A single
// hiragana that ends a stem stands inside a word: 戦い方, 受け取る.
bool IsBetweenWords(char32_t earlier, char32_t before, char32_t letter) {
  const auto isAmong = [](std::u32string_view letters, char32_t one) { return letters.find(one) != letters.npos; };
  if (isAmong(U"、。！？：・…～）」", letter)) return false;
  if (isAmong(U"、。！？：・", before) || isAmong(U"（「", letter)) return true;
  const Script from = ScriptOf(before), to = ScriptOf(letter);
  if (to == Script::Hiragana) return false;
  if (ScriptOf(earlier) == Script::Ideographs && to == Script::Ideographs &&
      isAmong(U"いえきぎけげせちびべみめりれ", before))
    return false;
  return from == Script::Hiragana || (from != to && from != Script::Other && to != Script::Other);
}

// Turns a text into lines: tags change the style, words go where they still fit.
class Setter {
 public:
  Setter(std::string_view text, const TextStyle& style) : text_(text), style_(style) {
    layout_.px = style.px;
    face_ = FaceForAll(text, style.face, style.px);
    layout_.capitals = Lettering{style.face, false, style.px}.CapitalHeight();
    layout_.spacing = style.px * (face_ == Face::Title ? 0.95f : face_ == Face::AccentedTitle ? 1.1f : 1.28f);
    slant_ = style.slant;
  }

  TextLayout Set() {
    for (size_t at = 0; at < text_.size();) {
      if (text_[at] == '<' && ReadTag(at)) continue;
      size_t start = at;
      char32_t letter = NextLetter(text_, at);
      if (letter == '\r') continue;
      if (letter == '\n') {
        EndLine();
        continue;
      }
      Add(letter, text_.substr(start, at - start));
    }
    EndLine();
    return std::move(layout_);
  }

 private:
  bool ReadTag(size_t& at) {
    size_t end = text_.find('>', at);
    if (end == text_.npos) return false;
    std::string_view tag = text_.substr(at + 1, end - at - 1);
    if (tag == "b") bold_++;
    else if (tag == "/b") bold_--;
    else if (tag == "i") italic_++;
    else if (tag == "/i") italic_--;
    else if (tag.starts_with("color=#")) colors_.push_back(ReadColor(tag.substr(7)));
    else if (tag == "/color") colors_.empty() ? void() : colors_.pop_back();
    else return false;
    at = end + 1;
    return true;
  }

  static Color ReadColor(std::string_view hex) {
    unsigned value = std::strtoul(std::string(hex).c_str(), nullptr, 16);
    return hex.size() == 8 ? Color::Hex(value >> 8, (value & 255) / 255.0f) : Color::Hex(value);
  }

  void Add(char32_t letter, std::string_view bytes) {
    if (IsBetweenWords(earlier_, before_, letter)) EndWord();
    earlier_ = before_;
    before_ = letter;
    Face wanted = bold_ > 0 && face_ == Face::Body ? Face::Label : face_;
    Lettering lettering{FaceFor(letter, wanted, style_.px), slant_ || italic_ > 0, style_.px};
    bool colored = !colors_.empty();
    Color color = colored ? colors_.back() : Color{};
    if (word_.empty() || !(word_.back().lettering == lettering) || word_.back().colored != colored ||
        !(word_.back().color == color))
      word_.push_back({"", lettering, color, colored});
    if (face_ == Face::AccentedTitle) word_.back().text += Encoded(CapitalOf(letter));
    else word_.back().text += bytes;
    if (letter == ' ') EndWord();
  }

  // Puts the word at the end of the line, or at the start of the next one.
  void EndWord() {
    if (word_.empty()) return;
    if (style_.wrapWidth > 0) {
      float width = 0;
      for (TextRun& run : word_) {
        std::string_view seen = run.text;
        if (seen.ends_with(' ')) seen.remove_suffix(1);
        width += run.lettering.Width(std::string(seen));
      }
      if (!line_.empty() && LineWidth() + width > style_.wrapWidth) BreakLine();
    }
    for (TextRun& run : word_) {
      if (!line_.empty() && line_.back().lettering == run.lettering && line_.back().colored == run.colored &&
          line_.back().color == run.color)
        line_.back().text += run.text;
      else line_.push_back(std::move(run));
    }
    word_.clear();
  }

  float LineWidth() const {
    float width = 0;
    for (const TextRun& run : line_) width += run.lettering.Width(run.text);
    return width;
  }

  void EndLine() {
    EndWord();
    BreakLine();
  }

  void BreakLine() {
    if (!line_.empty())
      while (line_.back().text.ends_with(' ')) line_.back().text.pop_back();
    float x = 0, end = 0;
    for (TextRun& run : line_) {
      run.line = static_cast<int>(layout_.widths.size());
      run.x = x;
      run.width = run.lettering.Width(run.text);
      end = x + run.width;
      x += Lettering{run.lettering.face, false, run.lettering.px}.Width(run.text);  // slanted, it leans over the next
      if (!run.text.empty()) layout_.runs.push_back(std::move(run));
    }
    layout_.widths.push_back(end);
    line_.clear();
  }

  std::string_view text_;
  TextStyle style_;
  TextLayout layout_;
  Face face_;
  bool slant_;
  char32_t earlier_ = 0, before_ = 0;  // the last letters that were added
  int bold_ = 0, italic_ = 0;
  std::vector<Color> colors_;
  std::vector<TextRun> word_, line_;
};

// Its last letter stands alone in a line, but for a full stop.
bool IsTorn(const TextLayout& layout) {
  const auto& runs = layout.runs;
  if (runs.size() < 2 || runs.back().line == runs[runs.size() - 2].line) return false;
  const std::string& last = runs.back().text;
  return CountLetters(last) == (last.ends_with("。") ? 2 : 1);
}

}  // namespace

int Lettering::Width(const std::string& text) const {
  int width = 0, height = 0;
  if (TTF_Font* font = Opened(*this).font) TTF_SizeUTF8(font, text.c_str(), &width, &height);
  return width;
}

SDL_Surface* Lettering::Draw(const std::string& text) const {
  TTF_Font* font = Opened(*this).font;
  if (!font) return nullptr;
  const auto draw = [&] { return TTF_RenderUTF8_Blended(font, text.c_str(), SDL_Color{255, 255, 255, 255}); };
  SDL_Surface* letters = draw();
  const int stroke = std::lround(px * kFiles[static_cast<int>(face)].stroke);
  if (!letters || stroke == 0) return letters;
  TTF_SetFontOutline(font, stroke);
  SDL_Surface* around = draw();
  TTF_SetFontOutline(font, 0);
  SDL_Rect at{-stroke, -stroke, 0, 0};
  if (around) SDL_BlitSurface(around, nullptr, letters, &at);
  SDL_FreeSurface(around);
  return letters;
}

// Accents that rise above the face's own height push everything down.
int Lettering::CapitalTop(std::string_view text) const {
  const OpenFace& face = Opened(*this);
  if (!face.font) return 0;
  int left, right, low, high, advance, highest = TTF_FontAscent(face.font);
  const int ascent = highest;
  for (size_t at = 0; at < text.size();)
    if (TTF_GlyphMetrics32(face.font, NextLetter(text, at), &left, &right, &low, &high, &advance) == 0)
      highest = std::max(highest, high);
  return face.capitalTop + highest - ascent;
}

int Lettering::CapitalHeight() const { return Opened(*this).capitalHeight; }

float TextLayout::Width() const { return widths.empty() ? 0 : *std::max_element(widths.begin(), widths.end()); }

float TextLayout::Height() const { return runs.empty() ? 0 : spacing * (widths.size() - 1) + capitals; }

size_t BytesOfLetters(std::string_view text, size_t count) {
  size_t at = 0;
  while (count-- && at < text.size()) NextLetter(text, at);
  return at;
}

bool HasAllLetters(std::string_view text, Text::Font font) {
  constexpr int kAnyPx = 36;
  for (size_t at = 0; at < text.size();) {
    const char32_t letter = NextLetter(text, at);
    if (letter != '\n' && !Has(FaceFor(letter, static_cast<Face>(font), kAnyPx), letter, kAnyPx)) return false;
  }
  return true;
}

size_t CountLetters(std::string_view text) {
  size_t count = 0;
  for (size_t at = 0; at < text.size(); count++) NextLetter(text, at);
  return count;
}

TextLayout LayOut(std::string_view text, const TextStyle& style) { return Setter(text, style).Set(); }

TextLayout LayOutInside(std::string_view text, TextStyle style, Vec2 room) {
  constexpr float kToStayWhole = 0.7f;  // of its size is the least that a text shrinks for its last letter
  std::optional<TextLayout> torn;
  for (;;) {
    TextLayout layout = LayOut(text, style);
    bool fits = layout.Width() <= room.x + 0.5f && (style.wrapWidth == 0 || layout.Height() <= room.y + 0.5f);
    if (fits && IsTorn(layout) && !torn) torn = layout;
    if (torn && layout.px < torn->px * kToStayWhole) return *torn;
    if ((fits && !IsTorn(layout)) || style.px <= kSmallestPx) return layout;
    int next = static_cast<int>(style.px * (style.wrapWidth ? 0.94f : room.x / layout.Width()));
    style.px = std::clamp(next, kSmallestPx, style.px - 1);
  }
}

TextLayout Evened(TextLayout layout, std::string_view text, TextStyle style) {
  constexpr float kFinest = 1 / 32.0f;  // of the room's width
  if (style.wrapWidth == 0 || layout.widths.size() < 2) return layout;
  style.px = layout.px;
  const float room = style.wrapWidth;
  float width = room;
  for (float step = room / 4; step >= room * kFinest; step /= 2) {
    style.wrapWidth = width - step;
    TextLayout narrower = LayOut(text, style);
    if (narrower.widths.size() > layout.widths.size() || narrower.Width() > style.wrapWidth) continue;
    width = style.wrapWidth;
    layout = std::move(narrower);
  }
  return layout;
}

}  // namespace engine
