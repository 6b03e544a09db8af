// Members of an alliance write to each other, and give each other DNA.
#include <filesystem>
#include <fstream>

#include "backend/companions/companions.h"
#include "commands/framework/ask.h"
#include "commands/social/social_resource_messages.h"
#include "creatures/picker/creature_picker.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"
#include "engine/interface/interface_input.h"
#include "events/chat_events.h"
#include "events/friend_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "social/alliance/guild_actions.h"
#include "social/chat/chat_controller.h"
#include "social/chat/guild_chat_widget.h"
#include "social/chat/popup_guild_chat.h"
#include "social/gifts/popup_guild_gifts.h"
#include "social/gifts/social_gift_manager.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "tests/session/line.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class ChatJourney : public SharedBackendFixture {
 protected:
  // The line ends after those who use it.
  ~ChatJourney() override { _world.reset(); }

  // Somebody far in the game, who holds much of everything.
  void StartRichBackend() { StartBackend({.Level = 12, .Fortune = Backend::Fortune::Rich}); }
  void GoToMap(const Told& told) {
    StartGameAs(told);
    if (_line) _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  }
  // Into the alliance of some companions, who take everybody.
  void JoinCompanions() {
    const auto suggested = GuildProvider::GetSuggestedGuilds();
    ASSERT_TRUE(RunUntil([&] { return suggested.IsDone(); }));
    GuildActions::Join(suggested.Result().at(0).GuildId).Forget();
    ASSERT_TRUE(RunUntil(&IsThere));
  }
  static bool IsThere() {
    return ChatController::IsValid() && ChatController::Instance().IsConnectedToChannel();
  }
  // What players have said, one after the other. Companions join in when they like.
  enum class Who { Everybody, People };
  static std::string Said(Who who = Who::Everybody) {
    std::string said;
    for (const auto& message : ChatController::Instance().Messages()) {
      const bool counts = who == Who::Everybody || !Backend::IsCompanion(message->Account);
      if (message->Type == ChatController::Message::Kind::Text && counts) said += message->Text + " ";
    }
    return said;
  }

  void OpenChat() {
    const auto button = [this] {
      const auto buttons = _world->Find<MapButtons>();
      return buttons ? buttons->Find(MapButtonPlace::Chat) : nullptr;
    };
    ASSERT_TRUE(RunUntil([&] { return button() && Engine::WhatBlocksTap(*button()).empty(); }));
    Engine::Tap(*button());
    _world->Step(10, 0.05f);
  }
  void Write(const std::string& text) {
    Engine::InterfaceInput& input = Engine::InterfaceInput::Of(*_world);
    Engine::Tap(*_world->Find<ChatInput>());
    input.Type(text);
    input.PressReturn();
  }

  // --- With another player, who tells by files how far he is
  std::string Place(const std::string& name) const { return _shared + "/" + name; }
  void Tell(const std::string& name, int64_t value = 0) const {
    std::ofstream(Place(name)) << value << std::flush;
  }
  int64_t Wait(const std::string& name) {
    int64_t value = 0;
    EXPECT_TRUE(RunUntil([&] { return bool(std::ifstream(Place(name)) >> value); })) << name;
    return value;
  }
  static int32_t Dna() { return DataLink<CreatureDNAResource>("mossback_dna").Get()->TypeId; }
  static int64_t Held() { return ResourceManager::Instance().GetCurrencyAmount(Dna()); }
  void PlayAsOther(const Told& told);

  std::string _shared = _home.PathOf("other");
  std::optional<Backend::Line> _line;
};

TEST_F(ChatJourney, SomebodyAloneFindsCompany) {
  StartRichBackend();
  ASSERT_NO_FATAL_FAILURE(GoToMap(Words("own")));
  ASSERT_NO_FATAL_FAILURE(JoinCompanions());
  ASSERT_NO_FATAL_FAILURE(OpenChat());
  LeavePicture("ChatGuideline");
  TapOnPopup("_acceptButton");
  Write("Hello!");
  ASSERT_TRUE(RunUntil([] { return Said() == "Hello! "; })) << Said();
  _backend->Advance(Orvex::TimeSpan::FromSeconds(5));
  ASSERT_TRUE(RunUntil([] { return Said().size() > 10; })) << "a companion answers";
  Write("You idiot!");
  ASSERT_TRUE(RunUntil([] {
    const auto& last = ChatController::Instance().Messages().back();
    return last->Text == "You idiot!" && ChatController::Instance().IsBlocked(*last);
  }));
  _world->Step(10, 0.05f);
  LeavePicture("Chat");
  for (const auto& row : _world->FindAll<ChatMessageRow>())
    if (Backend::IsCompanion(row->Message()->Account)) row->OnPointerClick({});
  _world->Step(10, 0.05f);
  LeavePicture("ChatMember");
  TapOnPopup("_reportButton");
  LeavePicture("ChatReport");
  TapOnPopup("_closeButton");

  const auto badges = [] { return CallToActionHelper::GetUnreadCount(CallToActionId::GuildDonation); };
  ASSERT_TRUE(RunUntil([&] { return badges() == 1; }));
  TapOnPopup("_giftButton");
  EXPECT_EQ(badges(), 0) << "he sees what a companion wants";
  TapOnPopup("_closeButton");
  bool isTold = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ReadGuildGiftEvent, [&isTold] { isTold = true; });
  SocialGiftManager::Instance().Refresh();
  ASSERT_TRUE(RunUntil([&isTold] { return isTold; }));
  EXPECT_EQ(badges(), 0) << "that is no news any more";
  TapOnPopup("_giftButton");
  TapOnPopup("_requestButton");
  _world->Find<CreaturePicker>()->Picked.Raise(PlayerSave::Instance().GetOwnedCreature("mossback"));
  LeavePicture("GiftRequest");
  TapOnPopup("_requestButton");
  const auto gifts = [] { return SocialGiftManager::Instance().Gifts(); };
  ASSERT_TRUE(RunUntil([&] { return gifts().size() == 2; })) << "a companion wants something, too";
  _backend->Advance(Orvex::TimeSpan::FromMinutes(5));
  ASSERT_TRUE(RunUntil([&] { return gifts()[0]->Donated > 0; }));
  _world->Step(20, 0.05f);
  LeavePicture("Gifts");
  TapPart(_world->FindAll<GiftRow>()[0]->Owner(), "_donatorsButton");
  ASSERT_TRUE(RunUntil([] {
    const auto popup = PopupManager::Instance().GetLastPopupOpened();
    return Engine::Contains(Orvex::FindObject(*popup, "_donators")->Get<Engine::Text>()->GetText(), ": ");
  }));
  LeavePicture("GiftDonators");

  for (int i = 0; i < 20; i++) ChatController::Instance().Say(std::to_string(i)).Forget();
  const auto isAllSaid = [] { return Engine::Contains(Said(), " 19 "); };  // companions may answer
  ASSERT_TRUE(RunUntil(isAllSaid)) << Said();

  // What was said stays, and comes in pages.
  ASSERT_NO_FATAL_FAILURE(GoToMap(Words("own")));
  ASSERT_TRUE(RunUntil([&] { return IsThere() && isAllSaid(); }));
  EXPECT_EQ(ChatController::Instance().Messages().size(), 20u);
  ASSERT_NO_FATAL_FAILURE(OpenChat());
  EXPECT_TRUE(_world->Find<ChatInput>()->IsFocused()) << "he can write at once";
  const auto list = _world->Find<PopupGuildChat>()->Owner().GetBelow<Engine::ScrollView>();
  list->MovementType = Engine::MovementType::Unrestricted;
  list->SetVerticalPosition(1.1f);
  _world->Step(120, 0.1f);
  ASSERT_TRUE(RunUntil([] { return Said().starts_with("Hello! "); }));
  _world->Step(10, 0.05f);
  LeavePicture("ChatEarlier");
  TapOnPopup("_closeButton");
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
  EventDelegate::FireOpenSocialTab(SocialTab::Alliance);
  _world->Step(60, 0.05f);
  LeavePicture("AllianceWithChat");
  const auto widget = _world->Find<GuildChatWidget>();
  ASSERT_TRUE(widget);
  const auto newest = Orvex::FindObject(widget->Owner(), "_mostRecent")->Get<Engine::Text>();
  EXPECT_THAT(Said(), testing::HasSubstr(newest->GetText())) << newest->GetText();

  // Whom he doesn't want to read any more isn't quoted here, either.
  _backend->Advance(Orvex::TimeSpan::FromMinutes(1));  // companions don't talk into everything
  ChatController::Instance().Say("Hello again!").Forget();
  ASSERT_TRUE(RunUntil([&] { return Engine::Contains(Said(), "Hello again!"); }));
  _backend->Advance(Orvex::TimeSpan::FromSeconds(5));
  const auto latest = [] { return ChatController::Instance().MostRecentUserMessage(); };
  ASSERT_TRUE(RunUntil([&, this] {
    _world->Step(0.5f);
    return Backend::IsCompanion(latest()->Account) && newest->GetText() == latest()->Text;
  }));
  ChatController::Instance().ToggleMute(latest()->Account);
  _world->Step();
  EXPECT_EQ(newest->GetText(), latest()->Text);
}

// He joins, answers, asks for DNA, takes it, and is removed.
void ChatJourney::PlayAsOther(const Told& told) {
  _shared = told[0];
  ASSERT_NO_FATAL_FAILURE(GoToMap(told));
  GuildActions::Join(Wait("alliance")).Forget();
  ASSERT_TRUE(RunUntil([] { return IsThere() && Said(Who::People) == "First! "; })) << Said();
  ChatController::Instance().Say("Second!").Forget();
  SocialGiftManager::RequestGift(Dna()).Forget();
  ASSERT_TRUE(RunUntil([] {
    const auto& gifts = SocialGiftManager::Instance().Gifts();
    return !gifts.empty() && GiftRules::IsCollectable(*gifts[0]);
  }));
  const OrvexNet::GuildGift gift = *SocialGiftManager::Instance().Gifts()[0];
  const auto first = SocialGiftManager::Collect(gift);
  ASSERT_TRUE(RunUntil([&] { return first.IsDone(); }));
  const auto second = SocialGiftManager::Collect(gift);
  ASSERT_TRUE(RunUntil([&] { return second.IsDone(); }));
  EXPECT_TRUE(first.Result());
  EXPECT_TRUE(second.Result()) << "he has it already, which is no fault";
  Tell("collected", gift.Donated);
  ASSERT_TRUE(RunUntil([] { return !IsThere() && Said().empty(); })) << "he was removed";
  Tell("removed");
  RunUntil([] { return false; });
}

TEST_F(ChatJourney, TwoMembersChatAndOneGivesTheOtherDna) {
  if (const auto told = SecondProcess::Told()) return PlayAsOther(*told);
  StartRichBackend();
  _line.emplace(_backend->GamePort());
  ASSERT_NO_FATAL_FAILURE(GoToMap(Words("own")));
  AcquireSocialResource_Request right;
  right.ResourceId = SocialResource::FOUND_ALLIANCE;
  const auto bought = Ask(right);
  ASSERT_TRUE(RunUntil([&] { return bought.IsDone(); }));
  GuildActions::Found({.Alias = "Rovers", .Description = "For tests."}).Forget();
  ASSERT_TRUE(RunUntil(&IsThere));
  ChatController::Instance().Say("First!").Forget();
  ASSERT_TRUE(RunUntil([] { return Said(Who::People) == "First! "; }));

  std::filesystem::create_directories(_shared);
  const SecondProcess other(Words("other"));
  Tell("alliance", GuildProvider::Instance().GuildId());
  ASSERT_TRUE(RunUntil([] { return Said(Who::People) == "First! Second! "; })) << Said();
  // Companions may have come, too.
  const auto gift = []() -> Engine::Ptr<OrvexNet::GuildGift> {
    for (const auto& one : SocialGiftManager::Instance().Gifts())
      if (!Backend::IsCompanion(one->Requester)) return one;
    return nullptr;
  };
  ASSERT_TRUE(RunUntil([&] { return bool(gift()); }));

  // The line breaks while she gives. What she gave is paid once.
  const int64_t before = Held();
  _line->Break();
  SocialGiftManager::Donate(*gift()).Forget();
  _world->Step(50, 0.1f);
  _line->Mend();
  ASSERT_TRUE(RunUntil([&] { return Held() < before; }));
  EXPECT_EQ(Held(), before - 10);
  while (gift()) {
    SocialGiftManager::Donate(*gift()).Forget();
    ASSERT_TRUE(RunUntil([&, held = Held()] { return Held() < held || !gift(); }));
    ASSERT_TRUE(RunUntil([&, given = before - Held()] { return !gift() || gift()->Donated >= given; }));
  }
  EXPECT_EQ(Wait("collected"), 60);

  // Two minutes later, the chat is still there, and nothing is said twice.
  _world->Step(240, 0.5f);
  EXPECT_TRUE(IsThere());
  EXPECT_EQ(Said(Who::People), "First! Second! ") << Said();
  for (const int64_t member : GuildProvider::Instance().AccountIds())
    if (member != RunningGame::Current().AccountId() && !Backend::IsCompanion(member))
      GuildActions::Kick(member).Forget();
  Wait("removed");
}

}  // namespace
}  // namespace Zal
