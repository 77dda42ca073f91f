/*
 * Renders the scene of shared widgets to a picture and probes a few of its pixels, then fills
 * claim rows and price buttons with data and checks what they offer the player. The first test
 * reads the saved file back, so it covers both drawing and saving. The second works on the live
 * widgets.
 */
#include <SDL_image.h>

#include <filesystem>

#include "SampleTest.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Purchase.h"
#include "data/views/ClaimRow.h"
#include "data/views/PriceButton.h"
#include "play/Inspector.h"

using namespace Vastel;

class KitTest : public SampleTest {
 protected:
  KitTest() : SampleTest(kKit) {}
};

// The sample scene holds every shared piece once; its picture is for the eye, the colours say that nothing is missing.
TEST_F(KitTest, TheSharedPiecesAreDrawn) {
  game->Play(0.2f);
  const std::string file = "build/tour/kit.png";
  std::filesystem::create_directories("build/tour");
  game->SavePicture(file);

  SDL_Surface* picture = IMG_Load(file.c_str());
  ASSERT_TRUE(picture) << IMG_GetError();
  auto color = [&](int x, int y) {
    uint32_t pixel = 0;
    const int bytes = picture->format->BytesPerPixel;
    // Rows are stepped by pitch because they may be padded. A pixel of fewer than four bytes fills
    // the low end of the zeroed integer on a little-endian machine, which is where SDL_GetRGB
    // expects it.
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

TEST_F(KitTest, RowsAndPricesShowWhatCanBeDone) {
  (new SceneObject("constants"))->Add<ConstantRS>();
  game->Play(0.2f);
  SceneObject* page = World::Find("Kit")->Find("offers");
  page->SetActive(true);
  for (ClaimState state : {ClaimState::Locked, ClaimState::Ready, ClaimState::Taken}) {
    auto* row = page->Find(Fmt("claim{0}", static_cast<int>(state)))->Get<ClaimRow>();
    row->Set("Win 3 battles", {{1, 1200}, {2, 20}}, state);
    // The locked row stands at 1 of 3, the other two at 3 of 3; of those two, the taken one must
    // hide its button as well.
    row->SetProgress(state == ClaimState::Locked ? 1 : 3, 3);
    EXPECT_EQ(row->btnClaim->object->IsActive(), state == ClaimState::Ready);
  }
  auto price = [page](int i) { return page->Find(Fmt("price{0}", i))->Get<PriceButton>(); };
  const auto product = std::make_unique<Product>();
  product->price = "$4.99";
  price(0)->Set({2, 300});
  price(1)->SetProduct(*product);
  price(2)->SetFree();
  price(3)->SetAd();
  game->Play(0.2f);
  EXPECT_EQ(price(0)->price->color, Palette::Blood);
  EXPECT_EQ(Inspector().Inspect("build/tour/kit_offers.png"), std::vector<std::string>{});
  // No frame is played before the check, so the button has to follow the inventory by itself.
  GameRS::Ins()->Inv->Add(2, 300);
  EXPECT_EQ(price(0)->price->color, Palette::Ink);
}
