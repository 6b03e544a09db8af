#include "devtools/viewer/creature_viewer_screen.h"

#include <algorithm>

#include "base/values/text.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/size.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/shaped_mesh.h"
#include "events/game_state_events.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr const char* KINDS[] = {"Lab", "Battle", "Drone", "Radar", "Sanctuary"};

void Leave() { GameStateController::GoToRadar(true, GameStateController::RadarType::Default).Forget(); }

}  // namespace

// --- The lists

void ViewerListButton::Describe(Engine::Fields& fields) { fields("_button", Button); }
void ViewerListButton::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = 90;
  Engine::RectOf(*Button).Stretch();
}

void ViewerList::Describe(Engine::Fields& fields) { fields("_list", _list); }

void ViewerList::Show(AssetType type, std::vector<Item> items) {
  _type = type;
  _items = std::move(items);
  _list->Initialise(*this);
}

void ViewerList::SetCell(Engine::SceneObject& cell, int32_t index) {
  const Engine::Ref<Engine::Button> button = cell.Get<ViewerListButton>()->Button;
  SetLabel(*button, _items[static_cast<size_t>(index)].Label);
  button->Clicked.Clear();
  button->Clicked.Add([this, index] { Press(index); });
}

void ViewerList::Press(int32_t index) const {
  if (index < 0 || index >= GetCount()) return;
  const std::string guid = _items[static_cast<size_t>(index)].Guid;
  ViewerEvents::Of(GetWorld()).ClickAssetSelectButton.Raise(_type, guid, index);
}

void ViewerList::PressAll() const {
  std::deque<std::string> guids;
  for (const Item& item : _items) guids.push_back(item.Guid);
  if (!guids.empty()) ViewerEvents::Of(GetWorld()).SelectMultiAssets.Raise(_type, guids);
}

// --- The screen

void CreatureViewerScreen::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_mediator", _mediator, Engine::LeftEmpty{});
  fields("_cameras", _cameras, Engine::LeftEmpty{});
  fields("_animations", _animations, Engine::LeftEmpty{});
  fields("_checks", _checks, Engine::LeftEmpty{});
  fields("_creatureSelectedLabel", _creatureSelectedLabel);
  fields("_environmentSelectedLabel", _environmentSelectedLabel);
  fields("_animationLabel", _animationLabel);
  fields("_creatureButton", _creatureButton);
  fields("_environmentButton", _environmentButton);
  fields("_hideButton", _hideButton);
  fields("_backButton", _backButton);
  fields("_upButton", _upButton);
  fields("_downButton", _downButton);
  fields("_prevButton", _prevButton);
  fields("_nextButton", _nextButton);
  fields("_playButton", _playButton);
  fields("_stopButton", _stopButton);
  fields("_sceneCameraToggle", _sceneCameraToggle);
  fields("_autoCameraToggle", _autoCameraToggle);
  fields("_validationToggle", _validationToggle);
  fields("_allValidationButton", _allValidationButton);
  fields("_alertIndicator", _alertIndicator);
  fields("_logViewer", _logViewer);
  fields("_creatureDropDown", _creatureDropDown);
  fields("_sizes", _sizes);
  fields("_shape", _shape);
  fields("_creatureScrollView", _creatureScrollView);
  fields("_environmentScrollView", _environmentScrollView);
}

void CreatureViewerScreen::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  const auto put = [](const auto& part, float x, float y, float width) {
    PutPart(part->Owner(), {x, y}, {width, 84});
  };
  put(_creatureSelectedLabel, 0, 960, 700);
  put(_environmentSelectedLabel, 0, 890, 700);
  put(_backButton, -440, 960, 150);
  put(_hideButton, 440, 960, 150);
  put(_creatureButton, -270, 780, 500);
  put(_environmentButton, 270, 780, 500);
  put(_creatureDropDown, -340, 680, 360);
  put(_sceneCameraToggle, 20, 680, 320);
  put(_autoCameraToggle, 360, 680, 320);
  put(_validationToggle, -340, 580, 360);
  put(_allValidationButton, 190, 580, 660);
  PutPart(_alertIndicator->Owner(), {-330, 925}, {36, 110});
  PutPart(_logViewer->Owner(), {0, 330}, {1000, 380});
  put(_upButton, -450, -620, 150);
  put(_downButton, 450, -620, 150);
  put(_animationLabel, 0, -720, 700);
  put(_prevButton, -400, -820, 230);
  put(_playButton, 0, -820, 230);
  put(_stopButton, 0, -820, 230);
  put(_nextButton, 400, -820, 230);
  put(_sizes, 0, -940, 1000);
  PutPart(_shape->Owner(), {0, -620}, {600, 50});
  for (const auto& list : {_creatureScrollView, _environmentScrollView})
    PutPart(list->Owner(), {0, 0}, {900, 1200});
}

void CreatureViewerScreen::OnEnabled() {
  Engine::SceneObject& viewer = Owner().GetScene().AddRoot("CreatureViewerMediator");
  _animations = viewer.Add<CreatureViewerAnimationController>();
  _checks = viewer.Add<AssetValidationController>();
  _checks->PutHealthBarOn(Owner());
  _cameras = Engine::Instantiate(Engine::Template<CreatureViewerCameraController>(), &viewer);
  _mediator = viewer.Add<CreatureViewerMediator>();
  for (const auto& [button, label] :
       std::initializer_list<std::pair<Engine::Ref<Engine::Component>, const char*>>{
           {_creatureButton, "Creatures"},
           {_environmentButton, "Surroundings"},
           {_backButton, "Back"},
           {_hideButton, "Hide"},
           {_upButton, "▲"},
           {_downButton, "▼"},
           {_prevButton, "Previous"},
           {_nextButton, "Next"},
           {_playButton, "Play"},
           {_stopButton, "Stop"},
           {_sceneCameraToggle, "Scene"},
           {_autoCameraToggle, "Turn"},
           {_validationToggle, "Checks"},
           {_allValidationButton, "Check all creatures"}})
    SetLabel(*button, label);
  _creatureDropDown->SetOptions(
      {std::begin(KINDS), std::end(KINDS) - 1});  // those in sanctuaries look like others
  _listeners.Add(_creatureDropDown->Changed,
                 [this](int32_t kind) { _mediator->Kind = static_cast<CreatureType>(kind); });
  _listeners.Add(_creatureButton->Clicked, [this] { ShowList(AssetType::Creature); });
  _listeners.Add(_environmentButton->Clicked, [this] { ShowList(AssetType::Environment); });
  _listeners.Add(_upButton->Clicked, [this] { Step(-1); });
  _listeners.Add(_downButton->Clicked, [this] { Step(1); });
  _listeners.Add(_hideButton->Clicked, [this] { _group->Alpha = 0; });
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).PointerDown,
                 [this](const Engine::PointerEvent&) { _group->Alpha = 1; });
  _listeners.Add(_sizes->Chosen, this, &CreatureViewerScreen::ShowNextOf);
  _shape->SetMaxValue(100);
  _listeners.Add(_shape->Changed, [this](float weight) {
    for (const auto& body : ShapedBodies()) body->ShapeWeights = {weight};
  });
  _listeners.Add(_backButton->Clicked, &Leave);
  _listeners.Add(EventDelegate::BackButtonPressedEvent, &Leave);
  _listeners.Add(GetWorld().Get<Engine::ArrowKeys>().Pressed, this, &CreatureViewerScreen::OnArrow);
  BindCameras();
  BindMotions();
  BindChecks();
}

void CreatureViewerScreen::OnFirstFrame() {
  FillLists();
  ShowNames();
  LoadingScreenManager::Instance().CloseLoadingScreen();
}

void CreatureViewerScreen::BindCameras() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  _listeners.Add(_sceneCameraToggle->Changed, [this](bool isOn) { _cameras->UseSceneCamera(isOn); });
  _listeners.Add(_autoCameraToggle->Changed, [this](bool isOn) { _cameras->IsAutoRotationOn = isOn; });
  _listeners.Add(events.SceneCameraToggle, [this](bool isOn) {
    _sceneCameraToggle->SetIsOnSilently(isOn);
    _sceneCameraToggle->Owner().SetActive(_cameras->HasSceneCamera());
    _autoCameraToggle->SetIsOnSilently(_cameras->IsAutoRotationOn);
    _autoCameraToggle->Owner().SetActive(!isOn);
  });
  _listeners.Add(events.ViewerSceneLoaded, [this](const auto&...) { ShowNames(); });
  _listeners.Add(events.ClickAssetSelectButton, [this](const auto&...) { ShowList({}); });
  _listeners.Add(events.RequestScrollButtonClick, [this](AssetType type, int32_t index) {
    if (type == AssetType::Creature) _creatureScrollView->Press(index);
  });
  _listeners.Add(events.ClickAllValidationButton, [this] { _creatureScrollView->PressAll(); });
}

void CreatureViewerScreen::BindMotions() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  const auto showPlaying = [this](bool isPlaying) {
    _playButton->Owner().SetActive(!isPlaying);
    _stopButton->Owner().SetActive(isPlaying);
  };
  _listeners.Add(_prevButton->Clicked, [&events] { events.RequestPrevAnimation.Raise(); });
  _listeners.Add(_nextButton->Clicked, [&events] { events.RequestNextAnimation.Raise(); });
  _listeners.Add(_playButton->Clicked, [&events, showPlaying] {
    events.PlayCreatureAnimation.Raise();
    showPlaying(true);
  });
  _listeners.Add(_stopButton->Clicked, [&events, showPlaying] {
    events.PauseCreatureAnimation.Raise();
    showPlaying(false);
  });
  _listeners.Add(events.ViewerAnimationPlayed, [this, showPlaying](const std::string& name, bool isSuccess) {
    _animationLabel->SetText(name);
    _animationLabel->Colour = isSuccess ? Engine::Colour(1, 1, 1, 1) : Engine::Colour(1, 0, 0, 1);
    showPlaying(true);
    _stopButton->Owner().SetActive(name != CreatureViewerAnimationController::NONE);
  });
  _listeners.Add(events.ClickAssetSelectButton, [this](AssetType type, const auto&...) {
    if (type == AssetType::Creature) ShowMotions(false);
  });
  _listeners.Add(events.ViewerDinoRemoved, this, &CreatureViewerScreen::ShowNames);
  _listeners.Add(events.ViewerDinoLoaded, [this](bool isSuccess, const auto&...) {
    ShowNames();
    ShowMotions(isSuccess);
  });
  ShowMotions(false);
}

void CreatureViewerScreen::ShowMotions(bool areThere) {
  _prevButton->Owner().SetActive(areThere);
  _nextButton->Owner().SetActive(areThere);
  _animationLabel->Owner().SetActive(areThere);
  _shape->SetValueSilently(0);
  _shape->Owner().SetActive(areThere && !ShapedBodies().empty());
  if (areThere) return;  // which of the others is there depends on the motion
  _playButton->Owner().SetActive(false);
  _stopButton->Owner().SetActive(false);
}

std::vector<Engine::Ref<Engine::SkinnedRenderer>> CreatureViewerScreen::ShapedBodies() const {
  std::vector<Engine::Ref<Engine::SkinnedRenderer>> bodies;
  if (_mediator->Creature()) bodies = _mediator->Creature()->GetAllBelow<Engine::SkinnedRenderer>();
  std::erase_if(bodies, [](const auto& body) { return !body->Mesh.template As<Engine::ShapedMesh>(); });
  return bodies;
}

void CreatureViewerScreen::BindChecks() {
  const auto show = [this](bool isOn) {
    _alertIndicator->Owner().SetActive(isOn);
    _logViewer->Owner().SetActive(isOn);
    _allValidationButton->Owner().SetActive(isOn);
    _checks->SetEffectShown(isOn);
  };
  _listeners.Add(_validationToggle->Changed, show);
  _listeners.Add(_allValidationButton->Clicked,
                 [this] { ViewerEvents::Of(GetWorld()).ClickAllValidationButton.Raise(); });
  _validationToggle->SetIsOnSilently(false);
  show(false);
}

void CreatureViewerScreen::FillLists() {
  std::vector<ViewerList::Item> creatures, scenes;
  for (const auto& [guid, species] : GetTable<CreatureStaticData>())
    creatures.push_back({guid, species->DevName});
  std::ranges::sort(creatures, {}, [](const auto& item) { return Orvex::SortingKey(item.Label); });
  creatures.insert(creatures.begin(), {"", "None"});
  for (const std::string& scene : _mediator->SceneList()) scenes.push_back({scene, scene});
  std::sort(scenes.begin() + 1, scenes.end(), [](const auto& a, const auto& b) { return a.Label < b.Label; });
  _creatureScrollView->Show(AssetType::Creature, std::move(creatures));
  _environmentScrollView->Show(AssetType::Environment, std::move(scenes));
  ShowList({});
}

// A second press closes it.
void CreatureViewerScreen::ShowList(std::optional<AssetType> type) {
  bool isAnyOpen = false;
  for (const auto& list : {_creatureScrollView, _environmentScrollView}) {
    const bool isOpen = type == list->Type() && !list->Owner().IsActiveSelf();
    list->Owner().SetActive(isOpen);
    isAnyOpen = isAnyOpen || isOpen;
  }
  _openList = isAnyOpen ? OpenPanel([this] { ShowList({}); }) : OpenPanel();
  _cameras->SetCameraAvailable(!isAnyOpen);
  ShowNames();
}

void CreatureViewerScreen::ShowNames() {
  const std::string& name = _mediator->CreatureName();
  const std::string kind = KINDS[static_cast<size_t>(_mediator->LoadedKind())];
  _creatureSelectedLabel->SetText(name.empty() ? "None" : name + " (" + kind + ")");
  _environmentSelectedLabel->SetText(_mediator->SceneName());
}

void CreatureViewerScreen::OnArrow(Engine::Arrow arrow) {
  const ViewerEvents& events = ViewerEvents::Of(GetWorld());
  switch (arrow) {
    case Engine::Arrow::Left:
      return events.RequestPrevAnimation.Raise();
    case Engine::Arrow::Right:
      return events.RequestNextAnimation.Raise();
    case Engine::Arrow::Up:
      return Step(-1);
    case Engine::Arrow::Down:
      return Step(1);
  }
}

void CreatureViewerScreen::Step(int32_t way) {
  if (_mediator->IsBusy()) return;
  const int32_t index = _mediator->CurrentIndex() + way;
  if (index >= 0 && index < _creatureScrollView->GetCount())
    ViewerEvents::Of(GetWorld()).RequestScrollButtonClick.Raise(AssetType::Creature, index);
}

void CreatureViewerScreen::ShowNextOf(const std::string& size) {
  const int32_t count = _creatureScrollView->GetCount();
  for (int32_t way = 1; way <= count && !_mediator->IsBusy(); way++) {
    const int32_t index = (_mediator->CurrentIndex() + way) % count;
    const auto species =
        DataManager::Instance().Data.CreatureStaticData.Find(_creatureScrollView->GuidAt(index));
    if (species && species->Size()->DevName == size) return _creatureScrollView->Press(index);
  }
}

}  // namespace Zal
