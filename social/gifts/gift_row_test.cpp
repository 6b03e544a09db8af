#include "social/gifts/gift_row.h"

#include "events/chat_events.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/rows.h"

namespace Zal {
namespace {

class GiftRowTest : public GamePopupFixture {};

TEST_F(GiftRowTest, ARowStaysWhatItWasWhenNamesCome) {
  const auto gift = Engine::New<OrvexNet::GuildGift>();
  gift->Id = 3;
  gift->Requester = 8;
  gift->Requested = 60;
  gift->Donated = 20;
  const Engine::Ref<Engine::SceneObject> parent = _world.AddObject("List");
  Rows<GiftRow> rows(parent);
  rows.Show(std::vector{gift}, [](GiftRow& row, const auto& each) { row.Show(each); });
  EXPECT_FLOAT_EQ(Orvex::FindObject(*parent, "_dnaBar")->Get<Engine::Slider>()->NormalisedValue(), 20 / 60.0f)
      << "it grows only when somebody gives more";
  for (int i = 0; i < 2; i++) {
    EventDelegate::OnChatMissingInfoFetched();
    EXPECT_EQ(Orvex::FindObject(*parent, "_donated")->Get<Engine::Text>()->GetText(), "20 / 60");
  }
}

}  // namespace
}  // namespace Zal
