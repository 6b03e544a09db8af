#include "content/bundles/asset_bundle_manager.h"
#include "data/framework/memory_data.h"
#include "data/records/configuration/popup_data.h"
#include "data/records/tokens.h"
#include "engine/files/directories.h"
#include "engine/files/temporary_folder.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/rect_transform.h"
#include "engine/tasks/repeat_until.h"
#include "engine/testing/expected_mistake.h"
#include "events/shell_events.h"
#include "ui/popups/once_read.h"
#include "ui/popups/popup.h"
#include "ui/popups/popup_fixture.h"
#include "ui/popups/popup_interface.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/input_block.h"

namespace Zal {
namespace {

class PopupPlain : public Popup {
 public:
  void Describe(Fields& fields) override {
    fields("_title", _title);
    fields("_okButton", OkButton);
  }
  void SetPopupParameters(const Parameters& parameters) override {
    _title->SetText(parameters.getParam<std::string>("Title"));
    if (parameters.hasParam("IsQuestion")) RequireAnswer();
    if (parameters.hasParam("NothingToShow")) ClosePopup();
    if (parameters.hasParam("Nonsense")) throw Engine::ArgumentError("Nobody can show this.");
  }

  Ref<Button> OkButton;

 private:
  Ref<Text> _title;
};

class PopupManagerTest : public PopupFixture {
 protected:
  PopupManagerTest() {
    for (const char* const popupId : {"A", "B", "ChestTemplate"}) DefinePopup<PopupPlain>(_world, popupId);
    EventDelegate::OpenPopup.Add([this](const std::string& id) { _opened += id; });
    EventDelegate::ClosePopup.Add([this](const std::string& id) { _closed += id; });
  }
  static Engine::Ptr<Parameters> In(const std::string& layer) {
    auto parameters = Engine::New<Parameters>();
    parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, layer);
    return parameters;
  }
  bool HasFocus(std::string_view popupId) const {
    return _popups.GetPopupById(popupId)->Get<Engine::CanvasGroup>()->IsInteractable();
  }

  std::string _opened, _closed;
};

TEST_F(PopupManagerTest, WhatIsToldOnceComesAgainWhenItWentWithTheGame) {
  int read = 0;
  const auto tell = [&] {
    _popups.Show("A");
    OnceRead("A", [&read] { read++; });
  };
  tell();
  EXPECT_EQ(read, 0);
  _popups.Close("A");
  _world.Step();
  EXPECT_EQ(read, 1);
  tell();
  EventDelegate::FireGameCloses();
  _popups.CloseAllPopup();
  _world.Step();
  EXPECT_EQ(read, 1);
}

TEST_F(PopupManagerTest, TheHighestPopupIsTheCurrentOne) {
  _popups.Show("A");
  _popups.Show("B", In("Menu"));
  EXPECT_EQ(_popups.GetCurrentPopupId(), "A") << "B lies in a lower layer";
  EXPECT_TRUE(HasFocus("A"));
  _popups.Show("A");
  EXPECT_TRUE(_popups.MultiplePopupsOpen("A"));
  EXPECT_FALSE(HasFocus("A")) << "another one lies over it";
  _popups.Close(_popups.GetLastPopupOpened());
  EXPECT_TRUE(HasFocus("A"));
  EXPECT_TRUE(_popups.IsLastPopupOpened("B"));
  _popups.Close("A");
  EXPECT_EQ(_popups.GetCurrentPopupId(), "B");
  EXPECT_TRUE(_popups.IsOnlyPopupOpen("B"));
  const Engine::ExpectedMistake mistake("PopupId unknown is Missing");
  _popups.Show("unknown");
  EXPECT_EQ(_opened, "ABA");
  EXPECT_EQ(_closed, "AA");
}

TEST_F(PopupManagerTest, APopupTakesNoTapInItsFirstMoments) {
  _popups.Show("A");
  const PopupPlain& question = *_popups.GetLastPopupOpened()->Get<PopupPlain>();
  int answers = 0;
  question.OkButton->Clicked.Add([&answers] { answers++; });
  const auto tapOnceItIsThere = [&](int frames, float seconds) {
    _world.Step(frames, seconds);
    Engine::Tap(Engine::RectOf(*question.OkButton).WorldRectangle().Centre());
    return answers;
  };
  EXPECT_EQ(tapOnceItIsThere(1, 0.02f), 0);
  EXPECT_EQ(tapOnceItIsThere(1, 2), 0) << "it has only been seen in one picture, which took long to make";
  EXPECT_EQ(tapOnceItIsThere(8, 0.04f), 1);
}

TEST_F(PopupManagerTest, ANewPopupLiesOverAllOthersOfItsLayer) {
  for (const char* id : {"A", "B", "ChestTemplate"}) _popups.Show(id);
  _popups.Close("A");
  _popups.Close("B");
  _popups.Show("A");
  const auto orderOf = [this](const char* id) {
    return _popups.GetPopupById(id)->Get<Engine::Canvas>()->SortingOrder;
  };
  EXPECT_GT(orderOf("A"), orderOf("ChestTemplate"));
}

TEST_F(PopupManagerTest, ADialogHasTheScreenForItselfWhateverElseIsInItsLayer) {
  auto& templates = _world.Get<Engine::Templates>();
  templates.Define("Other", [](Engine::SceneObject& root) {
    root.Add<Engine::Canvas>().SetSortingLayer("Popup");
    root.AddChild("_points").Add<Engine::Text>();
  });
  for (const int32_t order : {0, 1})
    Engine::Instantiate(*templates.Find("Other")).Get<Engine::Canvas>()->SortingOrder = order;
  for (const char* id : {"A", "B"}) {
    _popups.Show(id);
    _world.Step(5, 0.1f);
    const auto middle =
        Engine::RectOf(*Orvex::FindObject(*_popups.GetPopupById(id), "Panel")).WorldRectangle().Centre();
    EXPECT_NEAR(middle.Y, Engine::InterfaceSystem::Of(_world).ScreenSize.Y / 2, 100) << id;
  }
}

TEST_F(PopupManagerTest, ADialogGrowsInHoweverLongItTookToOpen) {
  _popups.Show("A");
  const Engine::SceneObject& panel = *_popups.GetLastPopupOpened()->FindChild("Panel");
  const float first = panel.LocalScale.X;
  EXPECT_LT(first, 1);
  _world.Step(2, 0.5f);
  EXPECT_GT(panel.LocalScale.X, first);
  EXPECT_NE(panel.LocalScale.X, 1) << "it is still on its way";
  _world.Step(10, 0.05f);
  EXPECT_EQ(panel.LocalScale.X, 1);
}

TEST_F(PopupManagerTest, TheBackButtonIsTheCurrentPopups) {
  _popups.Show("A");
  _popups.Show("B", In("Menu"));
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsOnlyPopupOpen("B")) << "what lies in front goes first, whichever was opened last";
  int presses = 0;
  _popups.GetLastPopupOpened()->Get<PopupInterface>()->BackButtonPressedEvent.Add([&] { presses++; });
  Engine::PressBackButton();
  EXPECT_EQ(presses, 1);
  EXPECT_TRUE(_popups.IsPopupOpen("B"));
  const InputBlock block("Test");
  Engine::PressBackButton();
  EXPECT_EQ(presses, 1);
}

TEST_F(PopupManagerTest, BackClosesAnOpenListBeforeItsPopup) {
  _popups.Show("A");
  auto& menu = _popups.GetLastPopupOpened()->AddChild("menu").Add<Engine::Dropdown>();
  menu.Show();
  Engine::PressBackButton();
  EXPECT_FALSE(menu.IsOpen());
  EXPECT_TRUE(_popups.IsPopupOpen("A"));
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(PopupManagerTest, AQuestionCanBeAnsweredWhateverBlocksTheGame) {
  const auto question = Engine::New<Parameters>();
  question->addParam<bool>("IsQuestion", true);
  const InputBlock before("Session being recovered");
  for (const bool isQuestion : {false, true}) {
    _popups.Show("A", isQuestion ? question : nullptr);
    const InputBlock meanwhile("Popup being loaded");
    EXPECT_EQ(_interface.IsInputsAllBlocked(), !isQuestion);
    EXPECT_EQ(_popups.IsPlayerAsked(), isQuestion);
    _popups.Close("A");
    EXPECT_TRUE(_interface.IsInputsAllBlocked()) << "whoever blocks the game still does";
    EXPECT_FALSE(_popups.IsPlayerAsked());
  }
}

TEST_F(PopupManagerTest, PopupsCloseTogetherAndOnce) {
  for (const char* id : {"A", "B", "A"}) _popups.Show(id);
  _popups.GetPopupById("B")->Get<PopupExtension>()->Tag = PopupTag::Tour;
  _popups.CloseAllPopup(PopupTag::None);
  EXPECT_TRUE(_popups.IsOnlyPopupOpen("B"));
  const auto popup = _popups.GetPopupById("B");
  _popups.Close(popup);
  _popups.Close(popup);
  EXPECT_EQ(_closed, "AAB");

  _popups.Show("A");
  _popups.Show("B");
  _world.DestroyNow(*_popups.GetPopupById("B"));
  _popups.CloseAllPopup();
  EXPECT_FALSE(_popups.IsPopupOpen());

  auto nothing = Engine::New<Parameters>();
  nothing->addParam<bool>("NothingToShow", true);
  _popups.Show("A", nothing);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "it closed itself while it was being opened";
  EXPECT_EQ(_popups.GetCurrentPopupId(), "");
}

TEST_F(PopupManagerTest, APopupThatFailsToOpenLeavesNothingBehind) {
  _popups.Show("A");
  auto nonsense = Engine::New<Parameters>();
  nonsense->addParam<bool>("Nonsense", true);
  EXPECT_THROW(_popups.Show("B", nonsense), Engine::ArgumentError);
  _world.Step();
  EXPECT_EQ(_world.FindAll<PopupPlain>().size(), 1u);
  EXPECT_TRUE(HasFocus("A"));
}

TEST_F(PopupManagerTest, SomebodyCanWaitForWhatAPopupShows) {
  const auto shown = PopupManager::ShowAsync<PopupPlain>("A", nullptr, 100);
  _world.Step(2, 0.03f);
  EXPECT_FALSE(_popups.IsPopupOpen());
  _world.Step(4, 0.03f);
  ASSERT_TRUE(shown.IsDone());
  EXPECT_TRUE(shown.Result());
}

// The popup "Chest" comes in a content bundle.
class LoadedPopupTest : public PopupManagerTest {
 protected:
  LoadedPopupTest() {
    _world.Set(std::make_shared<Engine::Directories>(Engine::Directories::Below(_folder.Path(), _folder)));
    _world.AddObject("Bundles").Add<AssetBundleManager>();
    _data.AddAsset("template", "ChestTemplate.prefab");
    auto popup = _data.Add("chest", Engine::New<PopupData>());
    popup->Id = "Chest";
    popup->PopupTemplate = TemplateLink("template");
    auto list = Engine::New<PopupList>();
    list->PopupAssets = {DataLink<PopupData>("chest")};
    _data.Configure(list);
  }
  void WriteTheBundle() {
    _folder.Write("bundles/bundle",
                  Engine::WriteBundle({.Assets = {{.Type = "SceneObject", .Name = "ChestTemplate.prefab"}}}));
  }
  void WaitForTheLoad() {
    EXPECT_TRUE(Engine::RepeatUntil([] { return !AssetBundleManager::Instance().HasOperationsInProgress(); },
                                    [this] { _world.Step(); }));
    // From the bundle to the popup.
    _world.Step(5, 0.01f);
  }

  Engine::TemporaryFolder _folder;
  MemoryData _data{RegisterConfigurationRecords, RegisterContentTypes};
};

TEST_F(LoadedPopupTest, OpensOnceWhenItsTemplateIsThere) {
  WriteTheBundle();
  auto parameters = Engine::New<Parameters>();
  parameters->addParam<std::string>("Title", "first");
  int calls = 0;
  _popups.Show("Chest", parameters, [&](Engine::SceneObject&) { calls++; });
  _popups.Show("Chest", [&](Engine::SceneObject&) { calls += 100; });
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_TRUE(_interface.IsInputsAllBlocked());
  WaitForTheLoad();
  EXPECT_TRUE(_popups.IsOnlyPopupOpen("Chest"));
  EXPECT_EQ(TextOf("_title"), "first");
  EXPECT_FALSE(_interface.IsInputsAllBlocked());
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(_opened, "ChestChest");
  _popups.Show("Chest");
  EXPECT_TRUE(_popups.MultiplePopupsOpen("Chest")) << "the template stays";
}

TEST_F(LoadedPopupTest, MayBeAskedForAndPreloadedAtOnce) {
  WriteTheBundle();
  int preloads = 0;
  EventDelegate::PopupLoaded.Add([&](const std::string&) { preloads++; });
  auto parameters = Engine::New<Parameters>();
  parameters->addParam<std::string>("Title", "first");
  _popups.PreloadPopup("Chest");
  _popups.Show("Chest", parameters);
  _popups.PreloadPopup("Chest");
  WaitForTheLoad();
  EXPECT_TRUE(_popups.IsOnlyPopupOpen("Chest"));
  EXPECT_EQ(TextOf("_title"), "first");
  EXPECT_FALSE(_interface.IsInputsAllBlocked());
  EXPECT_EQ(preloads, 1);
}

TEST_F(LoadedPopupTest, ALoadThatFailsCanBeTriedAgain) {
  const InputBlock block("Test");
  _popups.PreloadPopup("Chest");
  WaitForTheLoad();
  _popups.Show("Chest", [](Engine::SceneObject&) { ADD_FAILURE() << "this one never opened"; });
  WaitForTheLoad();
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_TRUE(_interface.IsInputsAllBlocked()) << "others blocked it";
  WriteTheBundle();
  _popups.Show("Chest");
  WaitForTheLoad();
  EXPECT_TRUE(_popups.IsPopupOpen("Chest"));
}

}  // namespace
}  // namespace Zal
