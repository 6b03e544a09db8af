#include <filesystem>
#include <gmock/gmock.h>
#include <png.h>

#include "app/mouse.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "engine/device/device.h"
#include "engine/device/motion.h"
#include "engine/files/directories.h"
#include "engine/files/full_disk.h"
#include "engine/interface/interface_input.h"
#include "engine/video/video_file.h"
#include "events/augmented_reality_events.h"
#include "features/augmented_reality/interface/ar_navigation.h"
#include "features/augmented_reality/launch/va_vezerode_launch.h"
#include "session/login/failure_chain.h"
#include "session/login/login_manager.h"
#include "session/login/popup_network_error.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/collection_fixture.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/generic/popup_permissions.h"
#include "ui/popups/generic/popup_web_link.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

using Stage = CaptureControls::Stage;

// A player who takes one of his creatures into his room.
class CameraTest : public CollectionFixture {
 protected:
  void OpenSheet() {
    OpenCollection({.Level = 5});
    Engine::Tap(FirstOf(RosterSection::Team));
    SeeSheet();
  }
  void SeeSheet() {
    ASSERT_TRUE(RunUntilState(GameState::CharacterSheet));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<VaVezerodeLaunch>()) && !IsLoading(); }));
    _world->Step(20, 0.05f);
  }
  void TapCamera() { TapPart(_world->Find<VaVezerodeLaunch>()->Owner(), "_photoButton"); }
  void SetCreature() {
    OpenSheet();
    LeavePicture("CameraOnSheet");
    EnterRoom();
  }
  void EnterRoom() {
    TapCamera();
    ASSERT_TRUE(RunUntilState(GameState::VaVezerode));
    ASSERT_TRUE(
        RunUntil([] { return GameSceneManager::IsValid() && GameSceneManager::Instance().IsConnected(); }));
    _world->Step(80, 0.05f);
    LeavePicture("CameraLooks");
    TapScreen({540, 1200});
    EXPECT_FALSE(GameSceneManager::Instance().IsScanning());
    _world->Step(30, 0.05f);
    LeavePicture("CameraCreature");
  }
  void TapScreen(Engine::Vector2 place) {
    auto& finger = Engine::InterfaceInput::Of(*_world);
    finger.Press(place);
    _world->Step(2, 0.02f);
    finger.Release();
    _world->Step(3, 0.02f);
  }
  static bool IsLoading() { return LoadingScreenManager::Instance().IsLoadingScreenActive(); }
  CaptureControls& Capture() { return *_world->Find<ARNavigation>()->Owner().GetBelow<CaptureControls>(); }
  Engine::SceneObject& Screen() { return _world->Find<ARNavigation>()->Owner(); }
  bool WaitFor(Stage stage) {
    return RunUntil([this, stage] { return Capture().CurrentStage() == stage; });
  }
  // The one file in there, or empty.
  static std::string OnlyFileIn(const Engine::Folder& folder) {
    const std::vector<std::string> files = folder.List();
    return files.size() == 1 ? folder.PathOf(files.front()) : "";
  }
  Engine::Device& Device() { return _world->Get<Engine::Device>(); }
};

TEST_F(CameraTest, ACreatureIsPhotographedAndFilmedInThePlayersRoomAndOthersCanOpenTheFiles) {
  SetCreature();
  const auto& folders = _world->Get<Engine::Directories>();
  TapPart(Screen(), "_photoButton");
  ASSERT_TRUE(WaitFor(Stage::Preview));
  _world->Step(20, 0.05f);
  LeavePicture("CameraPhoto");
  TapPart(Screen(), "_saveButton");
  ASSERT_TRUE(WaitFor(Stage::Idle));
  png_image photo{.version = PNG_IMAGE_VERSION};
  ASSERT_TRUE(png_image_begin_read_from_file(&photo, OnlyFileIn(folders.Pictures).c_str()));
  EXPECT_EQ(photo.width, 1080u);
  png_image_free(&photo);

  TapPart(Screen(), "_filmButton");
  ASSERT_EQ(Capture().CurrentStage(), Stage::Recording);
  TapPart(Screen(), "_foodButton");
  RunUntil([end = _world->Clock.UnscaledTime() + 1.5, this] { return _world->Clock.UnscaledTime() > end; });
  LeavePicture("CameraFilms");
  TapPart(Screen(), "_filmStopButton");
  ASSERT_TRUE(WaitFor(Stage::Preview));
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<Engine::VideoPlayer>()->Picture()); }));
  _world->Step(2, 0.05f);
  LeavePicture("CameraVideo");
  TapPart(Screen(), "_saveButton");
  ASSERT_TRUE(WaitFor(Stage::Idle));
  Engine::VideoReader video(OnlyFileIn(folders.Videos));
  EXPECT_EQ(video.Width(), 720);
  EXPECT_GT(video.Length(), 1);

  Engine::InterfaceInput::Of(*_world).PressBack();
  ASSERT_TRUE(RunUntilState(GameState::CharacterSheet));
  ASSERT_TRUE(RunUntil([] { return !IsLoading(); }));
  _world->Step(20, 0.05f);
  LeavePicture("CameraBackOnSheet");
}

TEST_F(CameraTest, WhoComesFromTheMapSeesItsButtonsOnlyThere) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto buttons = _world->Find<MapButtons>();
  ASSERT_TRUE(buttons);
  CreatureWays::OpenSheet(PlayerSave::Instance().OwnedCreatures().front()->Data);
  SeeSheet();
  EnterRoom();
  EXPECT_FALSE(buttons->Owner().IsActive());
  GameStateController::GoToRadar(true).Forget();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(buttons->Owner().IsActive());
}

TEST_F(CameraTest, WhoHasPlayedOnAnotherDeviceMeanwhileIsToldWhenHeLeavesHisRoom) {
  SetCreature();
  Backend().Switch(LocalBackend::State::Stopped);
  // For the server, it is this one that is new now.
  Device().Identity.UniqueId = "another one";
  Device().TestLab.IsPlayerAbsent = false;
  Backend().Switch(LocalBackend::State::Live);
  ASSERT_TRUE(RunUntil([] {
    return FailureChain(LoginManager::Instance().LastExceptionReceived)
        .Is<OrvexNet::DisconnectionShutdownException>();
  })) << "the server wants the game loaded anew";
  Engine::InterfaceInput::Of(*_world).PressBack();
  EXPECT_THAT(SeePopup(PopupNetworkError::POPUP_ID), testing::HasSubstr("on another device"));
}

TEST_F(CameraTest, WhoClosesTheGameWhileHeFilmsKeepsTheFilm) {
  SetCreature();
  const Engine::Folder videos = _world->Get<Engine::Directories>().Videos;
  const auto closeWhileFilming = [this] {
    TapPart(Screen(), "_filmButton");
    RunUntil([end = _world->Clock.UnscaledTime() + 1.5, this] { return _world->Clock.UnscaledTime() > end; });
    _world.reset();
  };
  // He hasn't been asked for his folders yet.
  closeWhileFilming();
  EXPECT_TRUE(videos.List().empty());
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(ReadUntil([] { return PopupManager::Instance().IsPopupOpen(PopupConfirmation::POPUP_ID); }));
  LeavePicture("CameraFilmLeftOver");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([&] { return videos.List().size() == 1; }));
  EXPECT_GT(Engine::VideoReader(OnlyFileIn(videos)).Length(), 1);

  std::filesystem::remove(OnlyFileIn(videos));
  SetCreature();
  Device().Permissions.Set(ArSetup::PICTURES, Engine::PermissionStatus::Allowed);
  closeWhileFilming();
  EXPECT_GT(Engine::VideoReader(OnlyFileIn(videos)).Length(), 1);
}

TEST_F(CameraTest, AnInterruptedFilmThatHeSeesInThePreviewIsOneThatHeHasTaken) {
  SetCreature();
  int films = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ArVideosTakenEvent, [&films] { films++; });
  TapPart(Screen(), "_filmButton");
  RunUntil([end = _world->Clock.UnscaledTime() + 1, this] { return _world->Clock.UnscaledTime() > end; });
  _world->SetFocus(false);
  Device().Permissions.UsualAnswer = Engine::PermissionStatus::Denied;
  ASSERT_TRUE(WaitFor(Stage::Preview));
  EXPECT_EQ(films, 1);
}

TEST_F(CameraTest, ThePlayerLooksAroundAndTouchesHisCreature) {
  SetCreature();
  Mouse& mouse = _world->Get<Mouse>();
  const DinoSpawner& spawner = GameSceneManager::Instance().Spawner();
  const auto eye = Engine::Camera::Main(*_world);
  const auto stay = [&](float seconds) { _world->Step(int(seconds * 50), 0.02f); };

  const Engine::Vector3 ahead = eye->Owner().Forward(), begin = eye->Owner().Position();
  mouse.Press({540, 1200});
  for (float x = 540; x > 340; x -= 20) mouse.MoveTo({x, 1200}), stay(0.02f);
  mouse.Release();
  stay(0.1f);
  EXPECT_GT(eye->Owner().Forward().X, ahead.X + 0.1f);
  EXPECT_FALSE(spawner.Creature()->IsAnimationPlaying()) << "that was no tap";
  mouse.Press({340, 1200});
  for (float x = 340; x < 540; x += 20) mouse.MoveTo({x, 1200}), stay(0.02f);
  mouse.Release();
  _world->Get<Engine::DeviceMotion>().Way = {0, -1};
  stay(5);
  _world->Get<Engine::DeviceMotion>().Way = {};
  EXPECT_LT(eye->Owner().Position().Z, begin.Z - 0.3f);
  EXPECT_GT(eye->Owner().Position().Z, begin.Z - 1) << "there is a wall";

  TapScreen({540, 1100});
  EXPECT_TRUE(spawner.Creature()->IsAnimationPlaying());
  ASSERT_TRUE(
      Engine::RepeatUntil([&] { return !spawner.Creature()->IsAnimationPlaying(); }, [&] { stay(0.1f); }));

  const Engine::Vector3 place = spawner.Stand()->Position();
  mouse.Press({540, 1200});
  stay(1.2f);
  mouse.MoveTo({700, 1100});
  stay(0.1f);
  EXPECT_GT((spawner.Stand()->Position() - place).Length(), 0.3f);
  EXPECT_EQ(spawner.Stand()->Position().Y, place.Y);
  mouse.Release();
  stay(0.1f);
  TapPart(Screen(), "_rescanButton");
  stay(4);
  EXPECT_TRUE(GameSceneManager::Instance().IsScanning()) << "he looks for another place";
  TapScreen({540, 1200});
  EXPECT_FALSE(GameSceneManager::Instance().IsScanning());
  const float size = spawner.ShownScale();
  for (int i = 0; i < 6; i++) mouse.Scroll(1), mouse.Step(), stay(0.04f);
  EXPECT_GT(spawner.ShownScale(), size * 1.2f);
  LeavePicture("CameraScale");
  TapPart(Screen(), "_settingsButton");
  LeavePicture("CameraOptions");
}

TEST_F(CameraTest, ThePlayerIsToldWhatIsMissingAndNothingStaysHidden) {
  OpenSheet();
  const std::shared_ptr<ArService> camera = std::exchange(_world->Get<ArDevice>().Service, nullptr);
  TapCamera();
  SeePopup(PopupWebLink::POPUP_ID);
  const auto page = PopupManager::Instance().GetLastPopupOpened();
  const auto isTold = [&page] {
    return Orvex::FindObject(*page, "_title")->Get<Engine::Text>()->GetText() == "Creatures in your room";
  };
  EXPECT_TRUE(RunUntil(isTold));
  LeavePicture("NoCamera");
  TapOnPopup("_closeButton");
  _world->Get<ArDevice>().Service = camera;

  Device().Permissions.UsualAnswer = Engine::PermissionStatus::DeniedForGood;
  TapCamera();
  EXPECT_EQ(SeePopup(PopupPermissions::POPUP_ID), Localize("IDS_AR_RUN_PERMISSION_DENIED_BODY"));
  TapOnPopup("_okButton");
  EXPECT_EQ(Device().Requests.Latest().back(),
            (Engine::SystemRequest{Engine::SystemRequestKind::OpenSettings, "camera"}));
  EXPECT_TRUE(IsAt(GameState::CharacterSheet));
  Device().Permissions.Set(ArSetup::CAMERA, Engine::PermissionStatus::Allowed);
  EnterRoom();

  for (const char* button : {"_photoButton", "_filmButton"}) {
    auto full = std::make_unique<Engine::FullDisk>();
    TapPart(Screen(), button);
    RunUntil([end = _world->Clock.UnscaledTime() + 0.3, this] { return _world->Clock.UnscaledTime() > end; });
    Capture().StopVideoCapture();
    ASSERT_TRUE(WaitFor(Stage::Idle)) << button;
    full.reset();
    EXPECT_EQ(SeePopup(PopupOk::POPUP_ID), Localize("IDS_AR_CAPTURE_DISK_FULL_BODY")) << button;
    TapPopup();
  }
  TapPart(Screen(), "_photoButton");
  ASSERT_TRUE(WaitFor(Stage::Preview)) << "now there is room";
  Device().Permissions.UsualAnswer = Engine::PermissionStatus::Denied;
  TapPart(Screen(), "_saveButton");
  EXPECT_EQ(Capture().CurrentStage(), Stage::Preview) << "he may still share it";
  const auto agrees = std::exchange(Device().Questions.UsualAnswer, [](const auto&) { return size_t(1); });
  TapPart(Screen(), "_shareButton");
  EXPECT_EQ(Capture().CurrentStage(), Stage::Preview) << "he has thought better of it";
  Device().Questions.UsualAnswer = agrees;
  TapPart(Screen(), "_shareButton");
  ASSERT_TRUE(WaitFor(Stage::Idle));
  EXPECT_TRUE(std::filesystem::exists(Device().Requests.Latest().back().Target));
}

}  // namespace
}  // namespace Zal
