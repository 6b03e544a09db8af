// Players get a name, and choose another one.
#include "commands/social/social_resource_messages.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/core/contains.h"
#include "engine/interface/input_field.h"
#include "session/login/outside_accounts.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "social/gamer_id_provider.h"
#include "social/names/popup_choose_picture.h"
#include "social/names/popup_choose_title.h"
#include "social/names/popup_rename.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/main_menu/top_bar_buttons.h"

namespace Zal {
namespace {

class NamesJourney : public GameFixture {
 protected:
  std::string OwnName() const {
    return Orvex::FindObject(_world->Find<TopBarButtons>()->Owner(), "_playerName")
        ->Get<Engine::Text>()
        ->GetText();
  }
  // A new player gets one by himself. He is called so from the beginning.
  void WaitForFirstName() {
    ASSERT_TRUE(RunUntil([this] { return OwnName().starts_with("Trainer"); }));
    const std::string first = OwnName();
    ASSERT_TRUE(RunUntil(
        [] { return GamerIdProvider::Instance().MyNameState() == GamerIdProvider::NameState::Validated; }));
    EXPECT_EQ(OwnName(), first);
  }
  // What the popup that is open says under a name; empty when it doesn't show that.
  static std::string TextOf(std::string_view name) {
    const auto popup = PopupManager::Instance().GetLastPopupOpened();
    const auto part = popup ? Orvex::FindObject(*popup, name) : nullptr;
    return part && part->IsActive() ? part->Get<Engine::Text>()->GetText() : "";
  }
  void Type(const std::string& name) {
    Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_playerInput")
        ->Get<Engine::InputField>()
        ->SetText(name);
    _world->Step();
  }
};

TEST_F(NamesJourney, APlayerChoosesAName) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  const auto open = [this] { TapPart(_world->Find<TopBarButtons>()->Owner(), "_nameButton"); };
  const auto goOn = [this] {
    TapOnPopup("_confirmButton");
    return RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupRename::POPUP_ID); });
  };
  // How often he can change it is told once he has his first one.
  open();
  WaitForFirstName();
  LeavePicture("RenameConfirmation");
  ASSERT_TRUE(goOn());
  Type("My idiot!");
  LeavePicture("RenameInput");
  EXPECT_EQ(TextOf("_errorMessage"), "A name has only letters from A to Z, and digits.");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return !TextOf("_errorMessage").empty(); }));
  LeavePicture("RenameRefused");
  EXPECT_TRUE(OwnName().starts_with("Trainer"));

  Type("Rex");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return TextOf("_description").starts_with("Rex#"); }));
  LeavePicture("RenameDone");
  TapOnPopup("_continueButton");
  EXPECT_EQ(OwnName(), "Rex");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());

  // Another one has its price. He has paid it when the line breaks, and reads it still.
  open();
  AcquireSocialResource_Request right;
  right.ResourceId = SocialResource::RENAME;
  const auto paid = Ask(right);
  ASSERT_TRUE(RunUntil([&paid] { return paid.IsDone(); }));
  const auto gems = [] {
    return ResourceManager::Instance().GetCurrencyAmount(int32_t(SorvelResourceType::Hardcash));
  };
  const int64_t left = gems();
  ASSERT_TRUE(goOn());
  EXPECT_EQ(gems(), left);
}

// The tutorial offers him the name that he has at Google. Until he takes it, nobody sees it.
TEST_F(NamesJourney, WhoIsSignedInAtGoogleMayBeCalledAsThere) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  WaitForFirstName();
  const auto signedIn = _world->Get<OutsideAccounts>().SignIn("Google");
  ASSERT_TRUE(RunUntil([&signedIn] { return signedIn.IsDone(); }));
  _world->Get<OutsideAccounts>().NameUser("Google", "Rex");
  PopupRename::OpenInTutorial([](const std::string&) {});
  _world->Step(5, 0.05f);
  LeavePicture("NameFromGoogle");
  EXPECT_TRUE(OwnName().starts_with("Trainer"));
  TapOnPopup("_confirmButton");
  EXPECT_TRUE(RunUntil([] { return TextOf("_description").starts_with("Rex#"); }));
}

// The server still looks at the first one, which he hasn't chosen.
TEST_F(NamesJourney, AHurriedPlayerGetsTheNameThatHeChooses) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  // The server adds a number to it when it has heard of it.
  bool isAsked = false;
  ASSERT_TRUE(RunUntil([&isAsked] {
    const GamerIdProvider& names = GamerIdProvider::Instance();
    const std::string name = names.MyGamerInfo().GamerId;
    const bool hasNumber = Engine::Contains(name, '#');
    isAsked |= !name.empty() && !hasNumber;
    const bool isDecided = names.IsTold() && names.MyNameState() == GamerIdProvider::NameState::Validated;
    return (isAsked && hasNumber) || isDecided;
  }));
  PopupRename::Open();
  Type("Rex");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return Engine::Contains(TextOf("_description"), '#'); }));
  EXPECT_TRUE(TextOf("_description").starts_with("Rex#")) << TextOf("_description");
}

TEST_F(NamesJourney, ANameThatIsDecidedLateIsTold) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  WaitForFirstName();
  // The line has broken before the game heard anything.
  const auto asked = Engine::New<OrvexNet::ChangeGamerId>();
  asked->Body->Alias = "Rex";
  asked->Send().Forget();
  ASSERT_TRUE(RunUntil([&asked] { return asked->HasPayloadData(); }));
  const auto looked = Engine::New<OrvexNet::GetGamerIdChangeState>();
  looked->Send().Forget();
  ASSERT_TRUE(RunUntil([&looked] { return looked->HasPayloadData(); }));
  const int64_t account = RunningGame::Current().AccountId();
  LocalDataManager::Instance().SaveSingleEntry("LateName." + std::to_string(account), true);

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntil([] { return TextOf("_description").starts_with("Rex#"); }));
  TapOnPopup("_continueButton");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupRename::POPUP_ID));
}

TEST_F(NamesJourney, ANameThatHasArrivedIsHisAlthoughTheLineBroke) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  WaitForFirstName();
  const auto wait = [this](const auto& request) {
    request->Send().Forget();
    ASSERT_TRUE(RunUntil([&request] { return request->HasPayloadData(); }));
  };
  const auto choose = [this](const char* name) {
    PopupRename::Open();
    Type(name);
    TapOnPopup("_confirmButton");
  };
  // The answer is lost, and so is the right that he had. He tries another one.
  const auto asked = Engine::New<OrvexNet::ChangeGamerId>();
  asked->Body->Alias = "Rex";
  wait(asked);
  for (int i = 0; i < 2; i++) wait(Engine::New<OrvexNet::GetGamerIdChangeState>());
  choose("Tom");
  ASSERT_TRUE(RunUntil([] { return TextOf("_description").starts_with("Rex#"); }));
  TapOnPopup("_continueButton");

  // He has paid for two more. The server still looks at the first of them, which is then his, and he keeps the right to the other.
  for (int i = 0; i < 2; i++) {
    AcquireSocialResource_Request right;
    right.ResourceId = SocialResource::RENAME;
    const auto paid = Ask(right);
    ASSERT_TRUE(RunUntil([&paid] { return paid.IsDone(); }));
  }
  const auto pending = Engine::New<OrvexNet::ChangeGamerId>();
  pending->Body->Alias = "Ann";
  wait(pending);
  choose("Tom");
  ASSERT_TRUE(RunUntil([] { return TextOf("_description").starts_with("Ann#"); }));
  TapOnPopup("_continueButton");

  // The server has yet to refuse another one when he tries the next. Then the line breaks before it has decided.
  const auto refused = Engine::New<OrvexNet::ChangeGamerId>();
  refused->Body->Alias = "BigIDIOT";
  wait(refused);
  choose("Tom");
  ASSERT_TRUE(RunUntil([] { return GamerIdProvider::Instance().MyGamerInfo().GamerId.starts_with("Tom#"); }));
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil([] { return TextOf("_title") == Localize("IDS_NAME_CHANGE_REQUEST"); }))
      << TextOf("_title");
}

TEST_F(NamesJourney, WhoLooksElsewhereWhileHisNameIsDecidedReadsThatHeHasIt) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  WaitForFirstName();
  PopupRename::Open();
  Type("Rex");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return GamerIdProvider::Instance().MyGamerInfo().GamerId.starts_with("Rex#"); }));
  _world->SetPaused(true);
  _world->Step(200, 0.05f);
  _world->SetPaused(false);
  EXPECT_TRUE(RunUntil([] { return TextOf("_description").starts_with("Rex#"); })) << TextOf("_description");
}

TEST_F(NamesJourney, ARefusedNameIsToldOnceAndTheFormerOneKept) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  WaitForFirstName();
  const std::string name = OwnName();
  const auto asked = Engine::New<OrvexNet::ChangeGamerId>();
  asked->Body->Alias = "BigIDIOT";
  asked->Send().Forget();
  ASSERT_TRUE(RunUntil([&asked] { return asked->HasPayloadData(); }));
  for (int i = 0; i < 2; i++) {
    const auto looked = Engine::New<OrvexNet::GetGamerIdChangeState>();
    looked->Send().Forget();
    ASSERT_TRUE(RunUntil([&looked] { return looked->HasPayloadData(); }));
  }

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntil([&name] { return Engine::Contains(TextOf("_errorMessage"), name); }));
  LeavePicture("NameRefused");
  TapOnPopup("_closeButton");
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  ASSERT_TRUE(RunUntil([] { return !MainMenuSequencer::IsUnderWay(); }));
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupRename::POPUP_ID));
  EXPECT_EQ(OwnName(), name);

  // The server never hears of another one.
  Backend().Switch(LocalBackend::State::Stopped);
  PopupRename::Open();
  Type("Rex");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return !TextOf("_errorMessage").empty(); }));
  EXPECT_EQ(TextOf("_title"), "That didn't work");
  TapOnPopup("_closeButton");
  PopupRename::Open();
  _world->Step();
  EXPECT_EQ(TextOf("_errorMessage"), "");
}

TEST_F(NamesJourney, APlayerChoosesHisPictureAndTitle) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  WaitForFirstName();
  const auto picture = [] { return GamerIdProvider::Instance().MyGamerInfo().IconId; };
  TapPart(_world->Find<TopBarButtons>()->Owner(), "_profileButton");
  _world->Step(40, 0.05f);
  LeavePicture("AboutYou");
  const auto open = [this](std::string_view button) {
    TapOnPopup(button);
    _world->Step(20, 0.05f);
  };
  const int64_t before = picture();
  open("_pictureButton");
  LeavePicture("ChooseBadge");
  const size_t badges = _world->FindAll<PictureCell>().size();
  Engine::SceneObject& popup = *PopupManager::Instance().GetPopupById(PopupChoosePicture::POPUP_ID);
  Engine::Tap(*Orvex::FindObject(popup, "_everybodysTab")->Get<Engine::Toggle>());
  _world->Step(20, 0.05f);
  EXPECT_GT(_world->FindAll<PictureCell>().size(), badges);
  LeavePicture("ChoosePicture");
  for (const auto& cell : _world->FindAll<PictureCell>()) {
    if (!Orvex::FindObject(cell->Owner(), "_pictureButton")->Get<Engine::Button>()->IsInteractable())
      continue;
    TapPart(cell->Owner(), "_pictureButton");
    break;
  }
  ASSERT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(PopupChoosePicture::POPUP_ID); }));
  EXPECT_NE(picture(), before);

  open("_titleButton");
  LeavePicture("ChooseTitle");
  TapPart(_world->FindAll<TitleRow>()[0]->Owner(), "_titleButton");
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().PlayerStatus->Title == 1; }));
  TapPart(_world->FindAll<TitleRow>()[1]->Owner(), "_titleButton");
  EXPECT_TRUE(RunUntil([] { return PlayerSave::Instance().PlayerStatus->Title < 1; }));
}

}  // namespace
}  // namespace Zal
