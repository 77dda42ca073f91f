/*
 * Builds small scenes of canvases, images and texts and reads single pixels back to check what the
 * engine paints. A test places objects with New or Box, calls Draw to store the frame as a picture
 * and load it again, then asks Pixel for a screen position or At for a world one. Draw must follow
 * each change of the scene, as both read the last picture taken. Other tests need no picture: they
 * measure and lay out text, ask the texture store directly, tap buttons by name, or compare two
 * painters.
 */
#include <SDL_image.h>

#include <set>

#include "Support.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Visuals.h"
#include "engine/ui/Input.h"

using namespace engine;

class PaintTest : public EngineTest {
 protected:
  // The size goes into the options here because gtest runs the constructor before SetUp.
  PaintTest() {
    options.width = 540;
    options.height = 1200;
  }
  ~PaintTest() override { SDL_FreeSurface(picture_); }

  // Ten world units high, so that one unit is 120 px.
  void SetUp() override {
    EngineTest::SetUp();
    // Black is the measure for "nothing drawn here": the tests compare with 0, so whatever they
    // look for needs another colour.
    Screen::background = Color::Hex(0x000000);
    // The camera's size is half the height of its view: 2 * 5 = 10 units on 1200 px. World (0, 0)
    // is pixel (270, 600), and the view is 4.5 units wide.
    New<Camera>({0, 0})->size = 5;
  }

  template <class T>
  T* New(Vec2 at, SceneObject* parent = nullptr) {
    // The position is set after the parent, so it counts from the parent and not from the world's
    // origin.
    auto* object = new SceneObject("new");
    if (parent) object->SetParent(parent, false);
    object->local.position = at;
    return object->Add<T>();
  }
  // The position is the middle of the box. A side of 1 covers 120 px.
  Image* Box(Vec2 at, Vec2 size, uint32_t color, SceneObject* parent = nullptr) {
    auto* box = New<Image>(at, parent);
    box->size = size;
    box->color = Color::Hex(color);
    return box;
  }

  // Takes the picture that Pixel and At read until the next call. The one before it is freed
  // first; on the first call that is null, which SDL accepts.
  void Draw() {
    std::string file = dataFolder + "/picture.png";
    game->SavePicture(file);
    SDL_FreeSurface(picture_);
    SDL_Surface* loaded = IMG_Load(file.c_str());
    // One fixed format of 32 bits a pixel lets Pixel read a whole number, whatever the PNG was
    // loaded as. The conversion makes a copy, so the loaded surface is freed too.
    picture_ = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(loaded);
  }
  uint32_t Pixel(int x, int y) const {
    // Rows are stepped by the pitch in bytes, since a row may be longer than its pixels. There is
    // no check of the range: x must be in 0..539 and y in 0..1199.
    auto* row = static_cast<uint8_t*>(picture_->pixels) + y * picture_->pitch;
    // The mask drops the alpha byte and leaves 0xRRGGBB.
    return reinterpret_cast<uint32_t*>(row)[x] & 0xFFFFFF;
  }
  // Goes through the main camera as it stands now, so a camera moved after Draw would give the
  // wrong pixel. Fractions are cut off: 300.9 reads column 300.
  uint32_t At(Vec2 world) const {
    Vec2 px = Camera::Main()->ToScreen(world);
    return Pixel(static_cast<int>(px.x), static_cast<int>(px.y));
  }

 private:
  SDL_Surface* picture_ = nullptr;
};

TEST_F(PaintTest, WorldAndScreenConvertBothWays) {
  Camera::Main()->object->local.position = {3, -2};
  // What lies where the camera stands falls on the middle of the screen. One unit right and up of
  // it is 270 + 120 and 600 - 120, as y grows upwards in the world and downwards on the screen.
  EXPECT_EQ(Camera::Main()->ToScreen({3, -2}), (Vec2{270, 600}));
  EXPECT_EQ(Camera::Main()->ToScreen({4, -1}), (Vec2{390, 480}));
  EXPECT_EQ(Camera::Main()->ToWorld({390, 480}), (Vec2{4, -1}));
}

TEST_F(PaintTest, BoxesCoverTheirPixelsAndNoOthers) {
  Box({0, 0}, {1, 1}, 0x112233);
  Box({1, 0}, {1, 1}, 0x445566);
  Draw();
  // The first box reaches from 270 - 60 = 210 up to, but not including, 330, and from row 540 up
  // to 660. The pixels on both sides of these borders are checked, so a box shifted or grown by
  // one pixel fails.
  EXPECT_EQ(Pixel(210, 540), 0x112233u);
  EXPECT_EQ(Pixel(209, 540), 0x000000u);
  EXPECT_EQ(Pixel(210, 539), 0x000000u);
  EXPECT_EQ(Pixel(329, 659), 0x112233u);
  // The second box begins in the very next column: no gap and no overlap.
  EXPECT_EQ(Pixel(330, 659), 0x445566u);
  EXPECT_EQ(Pixel(329, 660), 0x000000u);
}

TEST_F(PaintTest, TurnedBoxesHaveSmoothEdges) {
  Box({0, 0}, {2, 2}, 0xFFFFFF)->object->local.rotation = 10;
  Draw();
  // Hard edges would leave just two shades here. The region holds a slanted upper edge, where
  // blended pixels bring in the shades between.
  std::set<uint32_t> shades;
  for (int x = 200; x < 340; x++)
    for (int y = 400; y < 600; y++) shades.insert(Pixel(x, y));
  EXPECT_GT(shades.size(), 4u) << "more than black and white";
}

TEST_F(PaintTest, CanvasesSortByLayerThenOrderThenTree) {
  // Each canvas holds the same box at the same place in its own colour, so the pixel in the middle
  // is the number of the canvas on top.
  auto canvas = [&](Canvas::Layer layer, int order, uint32_t color) {
    auto* made = New<Canvas>({0, 0});
    made->layer = layer;
    made->order = order;
    Box({0, 0}, {1, 1}, color, made->object);
    return made;
  };
  Canvas* front = canvas(Canvas::Layer::UI, 2, 0x000001);
  Canvas* back = canvas(Canvas::Layer::UI, -3, 0x000002);
  canvas(Canvas::Layer::Default, 900, 0x000003);
  Canvas* inner = New<Canvas>({0, 0}, back->object);
  // A canvas inside another one, but on a layer of its own far behind. It counts as a separate
  // canvas until inherits is set.
  inner->layer = Canvas::Layer::BG;
  Box({0, 0}, {1, 1}, 0x000004, inner->object);
  auto seen = [&] {
    Draw();
    return At({0, 0});
  };
  EXPECT_EQ(seen(), 1u);
  front->SetEnabled(false);
  // The layer weighs more than the order: UI with -3 still covers Default with 900.
  EXPECT_EQ(seen(), 2u);
  // Now it is sorted along with its parent and, being deeper in the tree, is painted over the
  // parent's box.
  inner->inherits = true;
  EXPECT_EQ(seen(), 4u);
  back->object->SetActive(false);
  // Switching off the outer object takes the inner canvas with it, which leaves the Default one.
  EXPECT_EQ(seen(), 3u);
}

TEST_F(PaintTest, GroupsFadeAndMasksClip) {
  auto* group = New<CanvasGroup>({0, 0});
  group->alpha = 0.5f;
  Box({0, 0}, {1, 1}, 0xFFFFFF, group->object);
  auto* window = new SceneObject("window");
  window->Add<Mask>();
  window->Add<Rect>()->SetSize({1, 1});
  window->local.position = {0, 3};
  // Box places it relative to the window, so SetPosition then moves it to (0.5, 3) in the world.
  // It covers x from 0 to 1 and y from 1.5 to 4.5, while the window shows only -0.5 to 0.5 and 2.5
  // to 3.5.
  Box({0.5f, 3}, {1, 3}, 0xFF0000, window)->object->SetPosition({0.5f, 3});
  Draw();
  // White at half alpha over black is 127.5 in each channel. The lowest byte is enough to see it,
  // with some room for rounding.
  EXPECT_NEAR(At({0, 0}) & 255, 128, 2);
  // The first point lies in both the box and the window. The next two are in the box, but right of
  // the window and above it.
  EXPECT_EQ(At({0.25f, 3}), 0xFF0000u);
  EXPECT_EQ(At({0.75f, 3}), 0x000000u);
  EXPECT_EQ(At({0.25f, 4}), 0x000000u);
}

TEST_F(PaintTest, PicturesFillFlashAndTurnGrey) {
  struct Case {
    const char* what;
    std::function<void(Image&)> change;
    Vec2 at;
    uint32_t color;
  };
  // Each case changes one white picture of 2 by 2 units and looks at one point. A fill of 0.4 to
  // the right covers -1 to -0.2, so -0.3 is lit and -0.1 is not. The quarter fill lights the upper
  // right and leaves the lower right dark. In the box of 4 by 2, x = 1.2 is outside of a square of
  // 2 but is covered once the picture is tiled.
  const std::vector<Case> cases = {
      {"tinted", [](Image& i) { i.color = Color::Hex(0x804020); }, {0, 0}, 0x804020},
      {"outside of the disc", [](Image&) {}, {0.9f, 0.9f}, 0x000000},
      {"flash", [](Image& i) { i.flash = 1, i.flashColor = Color::Hex(0x00FF00); }, {0, 0}, 0x00FF00},
      {"filled to the right", [](Image& i) { i.fill = Image::Fill::Right, i.fillAmount = 0.4f; }, {-0.3f, 0}, 0xFFFFFF},
      {"not filled yet", [](Image& i) { i.fill = Image::Fill::Right, i.fillAmount = 0.4f; }, {-0.1f, 0}, 0x000000},
      {"a quarter", [](Image& i) { i.fill = Image::Fill::Around, i.fillAmount = 0.25f; }, {0.4f, 0.4f}, 0xFFFFFF},
      {"after the quarter", [](Image& i) { i.fill = Image::Fill::Around, i.fillAmount = 0.25f; }, {0.4f, -0.4f}, 0},
      {"square in a wide box",
       [](Image& i) {
         i.size = {4, 2}, i.keepAspect = true;
       },
       {1.2f, 0},
       0x000000},
      {"tiled",
       [](Image& i) {
         i.size = {4, 2}, i.tiled = true;
       },
       {1.2f, 0},
       0xFFFFFF},
  };
  for (const Case& c : cases) {
    auto* image = New<Image>({0, 0});
    image->sprite = "sun";
    image->size = {2, 2};
    // Runs after the defaults are set, so that a case can replace the size too.
    c.change(*image);
    Draw();
    EXPECT_EQ(At(c.at), c.color) << c.what;
    // Gone at once, or this picture would still be seen in the next case.
    image->object->DestroyNow();
  }
}

TEST_F(PaintTest, APictureIsGreyUpToItsEdge) {
  auto* face = New<Image>({0, 0});
  face->sprite = "button";
  face->size = {4, 2};
  face->look = Look::Grey;
  Draw();
  // The second point is 0.1 units below the upper edge at 1. Both must be the same shade, so the
  // grey may not change towards the border.
  EXPECT_EQ(At({0, 0.9f}), At({0, 0}));
}

TEST_F(PaintTest, NoSeamShowsBetweenTiles) {
  auto* awning = New<Image>({0, 0});
  awning->sprite = "awning";
  awning->tiled = true;
  awning->size = {4, 0.37f};  // tiles of 44.4 px
  // At 44.4 px a tile, most borders fall between two pixels, where two half-covered edges could
  // let the black through. The offset moves the borders to other fractions.
  for (float offset : {0.0f, 0.3f}) {
    awning->offset.x = offset;
    Draw();
    // The strip is 480 px wide, from column 30 to 509, and row 585 lies inside its height of about
    // 578 to 622.
    for (int x = 30; x < 510; x++) ASSERT_NE(Pixel(x, 585), 0u) << x;
  }
}

TEST_F(PaintTest, TextsAreMeasuredWrappedAndShrunk) {
  auto* text = New<Text>({0, 0});
  auto* rect = text->object->Add<Rect>();
  rect->SetSize({1000, 200});
  // The rectangle is far wider than the text, so at first neither wrapping nor shrinking has a
  // part in the numbers.
  text->text = "Recruit <color=#ff0000>three</color> units\nand merge them";
  Vec2 two = text->Measure();
  text->text = "Recruit three units";
  Vec2 one = text->Measure();
  EXPECT_NEAR(one.x, two.x, 3) << "tags take no room";
  EXPECT_GT(two.y, one.y + text->size);

  // Half the width for the same words: without wrap the text gets smaller, with wrap it keeps more
  // height by taking a second line.
  rect->SetSize({one.x / 2, 200});
  EXPECT_LE(text->Measure().x, one.x / 2 + 1);
  EXPECT_LT(text->Measure().y, one.y) << "drawn smaller";
  text->wrap = true;
  EXPECT_GT(text->Measure().y, one.y + text->size / 2) << "drawn on two lines";

  for (const char* foreign : {"Chiêu mộ", "모집", "ユニット"}) {
    text->text = foreign;
    EXPECT_GT(text->Measure().x, text->size) << foreign;
  }
}

TEST_F(PaintTest, NoWordStandsAloneUnderAFullLine) {
  auto* text = New<Text>({0, 0});
  auto* rect = text->object->Add<Rect>();
  rect->SetSize({2000, 200});
  text->wrap = true;
  text->text = "Two equal units become one that is stronger.";
  // The text is first measured on one line, then given 5% less. Filling the first line greedily
  // would push only the end of the sentence down; the second line must reach 70% of the first, so
  // the words have to be shared out.
  rect->SetSize({text->Measure().x * 0.95f, 200});
  const std::vector<float> lines = LayOut(*text).widths;
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_GT(lines[1], lines[0] * 0.7f);
}

TEST_F(PaintTest, TextsKeepToTheirRoomOnASmallScreen) {
  auto* text = New<Text>({0, 0});
  text->object->local.scale = Vec2{1, 1} / 240;  // half a pixel for a px of the design
  auto* rect = text->object->Add<Rect>();
  rect->SetSize({860, 200});
  text->font = Text::Font::Body;
  text->size = 35;
  text->align = Text::Align::Left;
  text->wrap = true;
  text->text = "Each of its first 5 arrows adds 7 attack speed, from level 3 also 10% damage.";
  // The width of the longest line as it is wrapped in 860, plus 1 for rounding, becomes the new
  // room. So that line has nothing to spare if letters come out wider at the small size.
  const float width = text->Measure().x + 1;
  rect->SetSize({width, 200});  // full lines
  Draw();
  // The rectangle is centred on column 270. Half its width at half a pixel per unit is width / 4:
  // a width of 800 would end at 470. Two pixels of blur are allowed beyond that.
  const int edge = 270 + static_cast<int>(width / 4);
  for (int y = 500; y < 700; y++)
    for (int x = edge + 2; x < 540; x++) ASSERT_EQ(Pixel(x, y), 0u) << x << " " << y;
}

TEST_F(PaintTest, TextsShowAsManyLettersAsTheyMay) {
  auto* text = New<Text>({-2, 0});
  text->text = "HHHH";
  text->size = 1;
  text->align = Text::Align::Left;
  auto reach = [&] {  // the rightmost lit pixel of the line
    Draw();
    // Walks left from the last column. Column 0 is not looked at: ending there means that nothing
    // is lit.
    int x = 539;
    while (x > 0 && Pixel(x, 600) == 0) x--;
    return x;
  };
  int all = reach();
  text->visible = 2;
  int half = reach();
  // The text starts at world -2, which is 270 - 240 = column 30, so the widths are compared from
  // there. Two of four equal letters take about half.
  EXPECT_NEAR(half - 30, (all - 30) / 2, 12);
  text->visible = 0;
  EXPECT_EQ(reach(), 0);
}

TEST_F(PaintTest, AGrowingTextIsSharpWithoutBeingDrawnAnewInEachFrame) {
  // No renderer is needed, as only sizes are asked for and nothing is drawn.
  Textures textures(/*renderer=*/nullptr, /*settling=*/true);
  const TextLayout text;
  std::set<int> sizes;
  for (int px = 5; px <= 64; px++) {
    // The size at which the letters are to be drawn for a wanted px. It may differ by up to a
    // fifth while the text grows, and stays the same for a second request in one frame.
    const int shown = textures.SettledPx(text, px);
    EXPECT_EQ(textures.SettledPx(text, px), shown) << "with its shadow";
    EXPECT_NEAR(shown, px, px * 0.2f);
    sizes.insert(shown);
    textures.EndFrame();
  }
  // 60 wanted sizes have to be served by at most 14 drawn ones.
  EXPECT_LT(sizes.size(), 15u);
  // The last frame asked for 64 as well, so the text no longer grows and gets its exact size.
  EXPECT_EQ(textures.SettledPx(text, 64), 64) << "once it stands";
}

TEST_F(PaintTest, ACountdownDoesNotFillTheMemory) {
  // Textures need a renderer to belong to, and a software one on a single pixel does without a
  // window. Locals are destroyed in reverse, so textures goes first, then the renderer, then its
  // surface.
  const std::unique_ptr<SDL_Surface, SdlDeleter> surface(
      SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
  const std::unique_ptr<SDL_Renderer, SdlDeleter> renderer(SDL_CreateSoftwareRenderer(surface.get()));
  Textures textures(renderer.get(), /*settling=*/true);
  SDL_Texture* const title = textures.Letters("ENDS IN", {}).texture;
  int second = 9000;
  // Plays the given minutes at 60 frames a second and returns the bytes then held. It goes on from
  // the second it last stopped at: 9000 to 8820, then to 5220, so the texts are new but always
  // four digits long.
  auto keptAfter = [&](int minutes) {
    for (const int end = second - minutes * 60; second > end; second--)
      for (int frame = 0; frame < 60; frame++) {
        // A text asked for in each frame must keep its texture, however many others come and go.
        EXPECT_EQ(textures.Letters("ENDS IN", {}).texture, title);
        textures.Letters(std::to_string(second), {});
        textures.EndFrame();
      }
    return textures.bytes();
  };
  const size_t soon = keptAfter(3);
  // Twenty times as many seconds may take hardly more memory, so the old numbers have to be let
  // go.
  EXPECT_LT(keptAfter(60), soon * 1.1f);
}

TEST_F(PaintTest, JapaneseBreaksBetweenWords) {
  for (const char* lines : {"無料|サンプル", "前回の|バトルは|中断されました。|続きから|始めますか？",
                            "最初の|7本は|攻撃速度+5、|Lv.3から|ダメージも|+10%。", "ゾーン2|（イージー）を|クリア",
                            "侵略者に|立ち向かう|戦い方"}) {
    std::string text = lines, broken;
    std::erase(text, '|');
    int line = 0;
    // No word fits in a width of 1, so the text breaks wherever it may, and the bars in the list
    // mark exactly these places.
    for (const TextRun& run : LayOut(text, {.face = Face::Body, .px = 40, .wrapWidth = 1}).runs) {
      for (; line < run.line; line++) broken += '|';
      broken += run.text;
    }
    EXPECT_EQ(broken, lines);
  }
}

TEST_F(PaintTest, ATapFindsWhatIsNotCovered) {
  struct Target : PointerTarget {
    int clicks = 0;
    void PointerClick(const Pointer&) override { clicks++; }
  };
  // Both the catching of taps and the counting sit on one object: touchable is on the image, the
  // Target beside it counts the clicks.
  auto button = [&](const char* name, Vec2 at, SceneObject* parent) {
    auto* image = Box(at, {1, 1}, 0xFFFFFF, parent);
    image->touchable = true;
    image->object->name = name;
    return image->object->Add<Target>();
  };
  auto* first = New<Canvas>({0, 0});
  first->object->name = "first";
  auto* second = New<Canvas>({0, 2});
  second->object->name = "second";
  Target* low = button("btnYes", {0, 0}, first->object);
  Target* high = button("btnYes", {0, 0}, second->object);
  EXPECT_TRUE(game->Tap("second/btnYes"));
  EXPECT_EQ(high->clicks, 1);
  // A bare name finds the button of the first canvas, though another one has the same name.
  EXPECT_TRUE(game->Tap("btnYes"));
  EXPECT_EQ(low->clicks, 1);
  // A later sibling at the same place lies on top, so the tap fails and low keeps its one click.
  button("cover", {0, 0}, first->object);
  EXPECT_FALSE(game->Tap("first/btnYes"));
  EXPECT_FALSE(game->Tap("btnNo"));
  EXPECT_EQ(low->clicks, 1);
}

TEST_F(PaintTest, OnlyWhatDiffersIsDrawnAgain) {
  // Painter repaints only what changed, whole paints each frame from nothing. Both must end with
  // the same pixels.
  Painter painter(Screen::width, Screen::height), whole(Screen::width, Screen::height);
  Image *wide = Box({0, 0}, {4, 9}, 0x2030FF), *narrow = Box({-1, -3}, {0.4f, 2}, 0x30FF20);
  wide->sprite = "panel";     // its middle is stretched
  narrow->sprite = "button";  // its ends are squeezed
  // Half-transparent pictures give away an area that is painted twice without being cleared, as it
  // would come out denser.
  wide->color.a = 0.5f;
  Image* line = Box({1, -3}, {0.05f, 1}, 0xFFFFFF);
  Image* box = Box({0, 0}, {2, 2}, 0xFF0000);
  auto* text = New<Text>({0, 3});
  text->size = 1;
  Image* front = Box({0.5f, 0.5f}, {1, 1}, 0xFFFFFF);
  front->color.a = 0.5f;
  painter.DrawFrame();
  // The changes add up: each starts from the scene the one before it left. Among them the line
  // moves onto the narrow picture and is then taken away from it.
  const std::function<void()> changes[] = {[&] { box->color.g = 1; },
                                           [&] { box->object->local.rotation = 9; },
                                           [&] { box->object->local.position.x = 1; },
                                           [&] { line->object->local.position.x = -1.15f; },
                                           [&] { line->SetEnabled(false); },
                                           [&] { text->text = "1"; },
                                           [&] { text->text = "7"; },
                                           [&] { front->SetEnabled(false); }};
  for (const auto& change : changes) {
    change();
    EXPECT_TRUE(painter.DrawChanges());
    // Nothing has changed since the last call, so there must be nothing left to paint.
    EXPECT_FALSE(painter.DrawChanges());
    whole.DrawFrame();
    EXPECT_TRUE(painter.Pixels() == whole.Pixels());
  }
}
