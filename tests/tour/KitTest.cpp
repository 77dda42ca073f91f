#include <SDL2/SDL_image.h>

#include <filesystem>

#include "Support.h"

class KitTest : public EngineTest {};

// The sample scene holds every shared piece once; its picture is for the eye, the colours say that nothing is missing.
TEST_F(KitTest, TheSharedPiecesAreDrawn) {
  options.firstScene = 4;
  StartGame();
  game->Play(0.2f);
  const std::string file = "build/tour/kit.png";
  std::filesystem::create_directories("build/tour");
  game->SavePicture(file);

  SDL_Surface* picture = IMG_Load(file.c_str());
  ASSERT_TRUE(picture) << IMG_GetError();
  auto color = [&](int x, int y) {
    uint32_t pixel = 0;
    const int bytes = picture->format->BytesPerPixel;
    std::memcpy(&pixel, static_cast<uint8_t*>(picture->pixels) + y * picture->pitch + x * bytes, bytes);
    uint8_t r, g, b;
    SDL_GetRGB(pixel, picture->format, &r, &g, &b);
    return r << 16 | g << 8 | b;
  };
  EXPECT_EQ(color(60, 500), 0xFFF4E0) << "the chosen tab";
  EXPECT_EQ(color(416, 687), 0x9CF04A) << "a full bar";
  EXPECT_EQ(color(1000, 1428), 0x5A44C0) << "the free end of the slider";
  EXPECT_EQ(color(500, 1540), 0xFFC93C) << "the gold button";
  SDL_FreeSurface(picture);
}
