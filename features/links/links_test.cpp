// Links lead those for whom they came, and wait until these can follow them.
#include "engine/device/device.h"
#include "events/player_events.h"
#include "features/links/in_app_link.h"
#include "features/links/waiting_links.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class WaitingLinksTest : public GamePopupFixture {
 protected:
  struct SomePlayer : PlayerFacts {
    SomePlayer() : PlayerFacts(PlayerSave::Instance()) {}
    int64_t AccountId() const override { return Account; }
    int64_t Account = 0;
  };

  // What the main menu finds.
  std::string LogIn(int64_t account) {
    _anybody.Account = account;
    EventDelegate::FirePlayerStatusRetrieved(nullptr);
    return _link.Address;
  }

  SomePlayer _anybody;
  InAppLink& _link = _world.Get<InAppLink>();
  WaitingLinks& _links = _world.AddObject("Links").Add<WaitingLinks>();
};

TEST_F(WaitingLinksTest, ALinkBelongsToTheAccountForWhichItCame) {
  constexpr int64_t ANN = 1, BEN = 2;
  _link.Address = "raid";
  EXPECT_EQ(LogIn(ANN), "raid");
  EXPECT_EQ(LogIn(BEN), "") << "on the same device";
  _link = {.Address = "news"};  // the game begins anew
  EXPECT_EQ(LogIn(BEN), "news");
  EXPECT_EQ(LogIn(ANN), "raid") << "she hadn't followed it yet";
  _links.Forget();
  _link = {};
  EXPECT_EQ(LogIn(ANN), "");
  EXPECT_EQ(LogIn(BEN), "news");
}

TEST_F(WaitingLinksTest, OfSeveralOnlyTheLatestPlaceAndEveryGiftIsFollowed) {
  _world.AddObject("States").Add<GameStateController>();
  LogIn(1);
  const std::string gift = "ourgame://gift?campaignId=TOWNFAIR";
  for (const std::string& address :
       {std::string("raid"), gift, std::string("mail"), std::string("nowhere")}) {
    _world.Get<Engine::Device>().OpenedByUrl = address;
    _world.Step();
  }
  EXPECT_EQ(_link.Address, "mail");
  _links.Forget();
  EXPECT_EQ(_link.Address, gift);
  _links.Forget();
  EXPECT_EQ(_link.Address, "");
}

}  // namespace
}  // namespace Zal
