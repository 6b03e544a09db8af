// Who must tell his age, and what comes of it.
#include <gmock/gmock.h>

#include "app/system_dialogs.h"
#include "data/framework/running_game.h"
#include "engine/device/attribution.h"
#include "engine/device/device.h"
#include "engine/device/platform_analytics.h"
#include "engine/interface/interface_input.h"
#include "events/session_events.h"
#include "features/help/popup_help.h"
#include "net/auth/legislation.h"
#include "net/runtime/network_information.h"
#include "net/runtime/session_information.h"
#include "net/webservices/status.h"
#include "platform/ar/ar_setup.h"
#include "platform/consent/legal_panel.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/popup_age_gate.h"
#include "platform/consent/popup_legal.h"
#include "platform/consent/privacy_settings.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "social/menu/social_page.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "tests/journeys/fixtures/tell_age.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_web_link.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {
namespace {

using AgeGate = LegislationUtil::AgeGate;
using testing::HasSubstr;

class AgeTest : public GameFixture {
 protected:
  void StartIn(const std::string& country) {
    StartGame();
    Backend().Change([&](Backend::Settings& settings) { settings.Country = country; });
  }
  void TellAge(std::string_view keys) {
    SeePopup(PopupAgeGate::POPUP_ID);
    PressAgeKeys(*_world, keys);
    LeavePicture("PopupAgeGate");
    ConfirmAge(*_world);
  }
  void Agree() {
    SeePopup(PopupLegal::POPUP_ID);
    LeavePicture(AgeGate::IsChild() ? "PopupLegalForAChild" : "PopupLegal");
    TapOnPopup("_proceedButton");
  }
};

TEST_F(AgeTest, AChildAndAGrownUpAreAskedOnceAndMayDoWhatTheirAgeAllows) {
  struct Player {
    const char* Device;
    const char* Keys;  // he mistypes, too
    bool IsChild;
  };
  for (const Player& player : {Player{"/child", "09C9", true}, Player{"/grown-up", "35", false}}) {
    SCOPED_TRACE(player.Device);
    _device = _home.Path() + player.Device;
    StartIn("US");
    TellAge(player.Keys);
    Agree();
    const auto see = [&] {
      ASSERT_TRUE(RunUntilState(GameState::MainMenu));
      EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupAgeGate::POPUP_ID));
      EXPECT_EQ(RunningGame::Current().IsChild(), player.IsChild);
      using enum PermissionValue;
      const PermissionValue allowed = player.IsChild ? Restricted : Permitted;
      EXPECT_EQ(AgeGate::CanUserSee(PermissionName::SocialNetworks), allowed);
      EXPECT_EQ(LegislationUtil::CCPAStatusSellInfo(), !player.IsChild);
      Engine::PlatformAnalytics& analytics = _world->Get<Engine::PlatformAnalytics>();
      EXPECT_EQ(analytics.IsCollecting(), !player.IsChild);
      analytics.Start();
      EXPECT_EQ(analytics.IsCollecting(), !player.IsChild) << "whoever asks for it";
      EXPECT_EQ(OrvexNetWrapper::GetService<OrvexNet::Coppa>()->CurrentState(),
                player.IsChild ? OrvexNet::LegislationState::Underage : OrvexNet::LegislationState::Overage);
      ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
      ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<SocialPage>()); }));
      Engine::SceneObject& social = _world->Find<SocialPage>()->Owner();
      EXPECT_EQ(Orvex::FindObject(social, "_referralTab")->IsActive(), !player.IsChild);
    };
    see();
    StartIn("US");
    see();
  }
}

TEST_F(AgeTest, WhoTravelsToAStricterCountryIsAskedAfterHisLogin) {
  StartIn("CA");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  StartIn("DE");
  TellAge("15");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu)) << "he has agreed to the terms before";
  EXPECT_TRUE(AgeGate::IsChild()) << "of sixteen years there";
  EXPECT_EQ(OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info()->Continent, "EU");
  EXPECT_EQ(OrvexNetWrapper::GetService<OrvexNet::Gdpr>()->CurrentState(),
            OrvexNet::LegislationState::Underage);
}

TEST_F(AgeTest, AGrownUpWhoTravelsStillDoesntSellHisData) {
  StartIn("CA");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  LegislationUtil::SetCCPAStatusSellInfo(false);
  StartIn("US");
  TellAge("35");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(LegislationUtil::CCPAStatusSellInfo());
}

// The backend knows it. The first question for it fails.
TEST_F(AgeTest, WhoHasInstalledTheGameAnewSellsNothingBeforeItIsKnownWhatSheHasSaid) {
  Engine::Folder persistent(_device + "/persistent"),
      name(persistent.PathOf("com.kestova.zubro/Kestova.MovoSdk"));
  name.Write("movo", "no name of a device");
  StartIn("US");
  TellAge("35");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(LegislationUtil::CCPAStatusSellInfo());
  EXPECT_FALSE(_world->Get<Engine::Attribution>().IsSharing());
  name.Delete("movo");
  StartIn("US");
  EXPECT_TRUE(RunUntil(&LegislationUtil::CCPAStatusSellInfo))
      << "it is asked again, and she has said nothing";
}

TEST_F(AgeTest, AdvertisersHearAtOnceWhetherHisDataMayBeSold) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  PrivacySettings& privacy = PrivacySettings::Instance();
  EXPECT_TRUE(privacy.Allows(PrivacyChoice::Support)) << "until he refuses";
  EXPECT_FALSE(privacy.Allows(PrivacyChoice::Advertising)) << "he has to be asked";
  for (const auto choice : {PrivacyChoice::Support, PrivacyChoice::Advertising})
    privacy.Choose(choice, choice == PrivacyChoice::Advertising);
  ASSERT_TRUE(RunUntil([&] { return privacy.Allows(PrivacyChoice::Advertising); }));
  EXPECT_FALSE(privacy.Allows(PrivacyChoice::Support));
  for (const bool isAllowed : {false, true}) {
    LegislationUtil::SetCCPAStatusSellInfo(isAllowed);
    EXPECT_EQ(privacy.Allows(PrivacyChoice::Advertising), isAllowed);
  }
}

// What the law makes of him is known before his session is there.
TEST_F(AgeTest, WhoseClassIsAnotherOneAtTheNextStartPlaysOn) {
  StartIn("US");
  TellAge("14");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(AgeGate::IsChild());
  using enum OrvexNet::LegislationState;
  for (const auto& [country, state] : {std::pair("DE", Underage), std::pair("US", Overage)}) {
    SCOPED_TRACE(country);
    for (int start = 0; start < 2; start++) {
      StartIn(country);
      ASSERT_TRUE(RunUntilState(GameState::MainMenu));
      EXPECT_EQ(AgeGate::IsChild(), state == Underage);
    }
    EXPECT_EQ(OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->AgeStatus(), state)
        << "the server has heard of it";
  }
}

TEST_F(AgeTest, AMistypedAgeCanBePutRight) {
  StartIn("US");
  SeePopup(PopupAgeGate::POPUP_ID);
  PressAgeKeys(*_world, "3");
  const auto popup = PopupManager::Instance().GetPopupById(PopupAgeGate::POPUP_ID);
  const auto proceed = Orvex::FindObject(*popup, "_proceedButton")->Get<Engine::Button>();
  Engine::Tap(*proceed);
  EXPECT_THAT(Orvex::FindObject(*popup, "_question")->GetBelow<Engine::Text>()->GetText(),
              HasSubstr("Is 3 right?"));
  _world->Step(5, 0.1f);
  EXPECT_FALSE(proceed->IsInteractable()) << "a second tap in a hurry is no answer";
  Engine::InterfaceInput& keyboard = Engine::InterfaceInput::Of(*_world);
  keyboard.Type("34");
  keyboard.PressBackspace();
  keyboard.Type("5");
  EXPECT_EQ(Orvex::FindObject(*popup, "_ageText")->Get<Engine::Text>()->GetText(), "35");
  Engine::Tap(*proceed);
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(AgeGate::IsChild());
}

TEST_F(AgeTest, TheQuestionSurvivesWhateverInterruptsIt) {
  StartIn("US");
  SeePopup(PopupAgeGate::POPUP_ID);
  EventDelegate::FireReloadingGame();
  _world->Step(5, 0.1f);
  TellAge("9");
  SeePopup(PopupLegal::POPUP_ID);
  StartIn("US");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu)) << "he has told his age before the game ended";
  EXPECT_TRUE(RunningGame::Current().IsChild());
}

TEST_F(AgeTest, InEuropeNothingIsCountedWithoutConsent) {
  const auto isCounted = [this] { return _world->Get<Engine::PlatformAnalytics>().IsCollecting(); };
  StartIn("DE");
  TellAge("30");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  // He is asked when he has closed what else there is to read.
  ASSERT_TRUE(RunUntil([] {
    const PopupManager& popups = PopupManager::Instance();
    if (popups.IsPopupOpen(PopupConfirmation::POPUP_ID)) return true;
    if (popups.IsPopupOpen()) Engine::PressBackButton();
    return false;
  }));
  const auto popup = PopupManager::Instance().GetPopupById(PopupConfirmation::POPUP_ID);
  EXPECT_TRUE(RunUntil([&popup] {
    const auto header = popup->GetBelow<PreviewImageLoader>();
    return header && header->Owner().Get<Engine::Image>()->Sprite;
  })) << "somebody he knows asks him";
  _world->Step(10, 0.05f);
  LeavePicture("PopupConsent");
  EXPECT_FALSE(isCounted());
  TapOnPopup("_confirmButton");
  EXPECT_TRUE(isCounted());
  StartIn("DE");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(isCounted());
  EXPECT_FALSE(LegislationUtil::ShouldCollectConsent()) << "he has answered";
}

TEST_F(AgeTest, InEuropeTeensCantConsentToBeCounted) {
  StartIn("DE");
  TellAge("17");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(LegislationUtil::ShouldCollectConsent());
  LegislationUtil::ShowConsentPopup();
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupConfirmation::POPUP_ID));
  StartIn("CA");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(_world->Get<Engine::PlatformAnalytics>().IsCollecting()) << "wherever they go";
}

TEST_F(AgeTest, AChildWhoHasDeletedHisGameBeginsAnewWhenHeWants) {
  StartIn("US");
  TellAge("9");
  Agree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const int64_t account = LoginManager::Instance().AccountId();
  EventDelegate::FireRevokePermissionsAndPurgeCredentials();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  TellAge("9");
  Agree();
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_NE(LoginManager::Instance().AccountId(), account);
}

TEST_F(AgeTest, APageThatCantBeReachedCanBeTriedAgain) {
  StartIn("US");
  TellAge("35");
  SeePopup(PopupLegal::POPUP_ID);
  const auto panel = PopupManager::Instance().GetLastPopupOpened()->GetBelow<LegalPanel>(Engine::Search::All);
  Backend().Switch(LocalBackend::State::Stopped);
  panel->Owner().GetBelow<Engine::Button>(Engine::Search::All)->Clicked.Raise();
  const auto title = [] {
    const auto page = PopupManager::Instance().GetPopupById(PopupWebLink::POPUP_ID);
    return page ? Orvex::FindObject(*page, "_title")->GetBelow<Engine::Text>()->GetText() : "";
  };
  const std::string failed = "This page can't be reached";
  EXPECT_TRUE(RunUntil([&] { return title() == failed; }));
  LeavePicture("LegalPageFailed");
  Backend().Switch(LocalBackend::State::Live);
  TapOnPopup("_openButton");
  EXPECT_TRUE(RunUntil([&] { return !title().empty() && title() != failed; }));
}

TEST_F(AgeTest, WhatPlayersAgreeToCanBeRead) {
  StartIn("US");
  TellAge("35");
  SeePopup(PopupLegal::POPUP_ID);
  Engine::SceneObject& popup = *PopupManager::Instance().GetLastPopupOpened();
  size_t pages = 0;
  for (const auto& panel : popup.GetAllBelow<LegalPanel>()) {
    for (const auto& button : panel->Owner().GetAllBelow<Engine::Button>()) {
      button->Clicked.Raise();
      const auto page = RunUntil([] {
        const auto link = PopupManager::Instance().GetPopupById(PopupWebLink::POPUP_ID);
        return link && !Orvex::FindObject(*link, "_title")->GetBelow<Engine::Text>()->GetText().empty();
      });
      EXPECT_TRUE(page) << button->Owner().GetBelow<Engine::Text>()->GetText();
      if (++pages == 1) {
        _world->Step(3, 0.2f);
        LeavePicture("LegalPage");
      }
      PopupManager::Instance().Close(PopupWebLink::POPUP_ID);
      _world->Step(5, 0.2f);
    }
  }
  EXPECT_EQ(pages, 8u);

  // Whatever leads there, such as a mail.
  CarryOutRequests(*_world);
  const std::string root = OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>()->RootUrl;
  _world->Get<Engine::Device>().Requests.OpenAddress(root + "/legal/terms");
  EXPECT_TRUE(PopupManager::Instance().IsPopupOpen(PopupWebLink::POPUP_ID));
}

TEST_F(AgeTest, WhatThePlayerHasAllowedHeCanTakeBack) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  Engine::Device& device = _world->Get<Engine::Device>();
  device.Permissions.Set(ArSetup::CAMERA, Engine::PermissionStatus::Allowed);
  CarryOutRequests(*_world);
  device.Questions.UsualAnswer = [](const auto& question) { return question.Answers.size() - 1; };
  PopupManager::Instance().Show(PopupHelp::POPUP_ID);
  SeePopup(PopupHelp::POPUP_ID);
  TapOnPopup("_permissionsButton");
  EXPECT_TRUE(device.Permissions.IsAllowed(ArSetup::CAMERA)) << "he has only looked";
  device.Questions.UsualAnswer = [](const auto&) { return size_t(1); };
  TapOnPopup("_permissionsButton");
  EXPECT_FALSE(device.Permissions.IsAllowed(ArSetup::CAMERA));
}

}  // namespace
}  // namespace Zal
