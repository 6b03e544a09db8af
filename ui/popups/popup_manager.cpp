#include "ui/popups/popup_manager.h"

#include <algorithm>

#include "content/bundles/asset_bundle_manager.h"
#include "data/framework/assets_manager.h"
#include "data/records/configuration/popup_data.h"
#include "engine/core/log.h"
#include "engine/device/afterimage.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/rect_transform.h"
#include "engine/scene/template.h"
#include "events/shell_events.h"
#include "ui/popups/hurried_taps.h"
#include "ui/popups/popup_interface.h"
#include "ui/shell/input_block.h"
#include "ui/shell/ui_canvas.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using Engine::Asset;
using Engine::Canvas;
using Engine::Ref;
using Engine::SceneObject;

namespace {

constexpr int32_t ABOVE_ALL_POPUPS = 30'000;

// Nobody taps anything until the popup is there.
struct PopupWaits {
  std::map<std::string, InputBlock> ByTemplate;
};

}  // namespace

void PopupManager::OnCreated() {
  GetWorld().Scenes.KeepAcrossScenes(Owner());
  _popupAnchor = Owner().AddChild("Popups");
  _canvas = Owner().AddChild("Over popups").Add<Canvas>();
  _canvas->SetSortingLayer("Popup");
  _canvas->SortingOrder = ABOVE_ALL_POPUPS;
  Sibling<HurriedTaps>();
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).BackPressed, this, &PopupManager::OnBackPressed);
}

// --- Opening

void PopupManager::Show(std::string_view popupId, const ParametersPtr& parameters, Callback callback) {
  const std::string id(popupId);
  struct Opening {
    bool& IsOpening;
    ~Opening() { IsOpening = false; }
  } opening{IsOpeningPopup};
  IsOpeningPopup = true;
  if (const PopupRef original = FindTemplate(id)) {
    SceneObject& popup = ClonePopup(*original, id, parameters);
    if (callback) callback(popup);
  } else if (const Engine::Ptr<PopupData> data = FindPopupData(id)) {
    Load(id, *data, parameters, std::move(callback));
  } else {
    return;
  }
  EventDelegate::OnOpenPopup(id);
}

PopupManager::PopupRef PopupManager::FindTemplate(const std::string& popupId) const {
  const auto loaded = _popupDatabase.find(popupId);
  if (loaded != _popupDatabase.end() && loaded->second) return loaded->second;
  return GetWorld().Get<Engine::Templates>().Find(popupId);
}

Engine::Ptr<PopupData> PopupManager::FindPopupData(const std::string& popupId) const {
  const auto list = GetConfiguration<PopupList>();
  const Engine::Ptr<PopupData> popup = list ? list->FindPopupData(popupId) : nullptr;
  if (!popup) Engine::LogMistake("ZAL.Popups", "PopupId " + popupId + " is Missing from the data base");
  return popup;
}

SceneObject& PopupManager::ClonePopup(SceneObject& original, const std::string& popupId,
                                      const ParametersPtr& parameters) {
  SceneObject& popup = Engine::Instantiate(original, _popupAnchor.Get());
  GetWorld().Get<Engine::Afterimage>().Leave();
  SetPopupActive(_currentPopup, false);
  popup.SetName(popupId);
  Sibling<HurriedTaps>().OnPopupOpened(popup);
  Engine::RectOf(popup).Stretch();
  if (!popup.Get<Canvas>()) {
    LogWrapper::LogError("Canvas is missing on " + popupId);
    popup.Add<Canvas>();
  }
  // What it opens while it gets its parameters lies over it.
  _activatedPopupList.emplace_back(popup);
  _currentPopup = popup;
  ListenToBackButton(popup);
  try {
    if (parameters) GiveParameters(popup, parameters);
  } catch (...) {
    // Nobody could close it, and it would lie over the others.
    std::erase(_activatedPopupList, PopupRef(popup));
    GetWorld().Destroy(popup);
    ChooseCurrentPopup();
    throw;
  }
  ChooseCurrentPopup();
  return popup;
}

// Going elsewhere closes it without a question.
void PopupManager::ListenToBackButton(SceneObject& popup) {
  const auto extension = popup.Get<PopupExtension>();
  if (!extension) return;
  const auto close = [this, extension] {
    if (!extension->Stays) Close(extension->Owner());
  };
  extension->Open = OpenPanel(close, [this] { HandleBackButtonPressedEvent(); });
}

void PopupManager::GiveParameters(SceneObject& popup, const ParametersPtr& parameters) {
  if (const auto receiver = popup.Get<PopupInterface>()) receiver->OnSetPopupParameters(parameters);
  std::string layer;
  if (!parameters->TryGetValue(PopupParameters::OVERRIDE_SORTING_LAYER, layer)) return;
  if (const auto canvas = popup.Get<UiCanvas>()) {
    canvas->OverrideAndUpdateSortingLayers(UIManager::GetSortingLayerFromName(layer));
  }
}

// Its canvas decides whether it can be used; a popup without one always can.
void PopupManager::SetPopupActive(const PopupRef& popup, bool active) {
  const Ref<UiCanvas> canvas = popup ? popup->Get<UiCanvas>() : nullptr;
  if (canvas) canvas->SetInputActive(active);
}

// --- Loading templates from content bundles

void PopupManager::Load(const std::string& popupId, const PopupData& popup, const ParametersPtr& parameters,
                        Callback callback) {
  const auto asset = popup.PopupTemplate.Get();
  if (!asset) return;
  const auto [place, isNew] = _loadingPopupData.try_emplace(asset->NameWithinBundle());
  PopupLoadingData& loading = place->second;
  if (loading.IsShown) return;
  loading.LoadingPopupName = popupId;
  loading.LoadingPopupParameters = parameters;
  loading.IsShown = true;
  GetWorld().Get<PopupWaits>().ByTemplate[place->first] = InputBlock("Popup being loaded");
  if (callback) {
    if (_onPopupCloned.contains(popupId)) {
      LogWrapper::LogErrorFormat("Callback is already registered for \"{0}\"", popupId);
    }
    _onPopupCloned[popupId] = std::move(callback);
  }
  if (isNew) LoadTemplate(*asset);
}

void PopupManager::PreloadPopup(std::string_view popupId) {
  const std::string id(popupId);
  const Engine::Ptr<PopupData> popup = FindPopupData(id);
  const auto asset = popup ? popup->PopupTemplate.Get() : std::nullopt;
  if (!asset) return;
  const auto [loading, isNew] =
      _loadingPopupData.try_emplace(asset->NameWithinBundle(), PopupLoadingData{.LoadingPopupName = id});
  loading->second.IsPreloaded = true;
  if (isNew) LoadTemplate(*asset);
}

void PopupManager::LoadTemplate(const AssetIdentifier& asset) {
  AssetBundleManager::Instance().LoadAssetAsync<SceneObject>(
      asset, [this](const Asset& loaded, const std::string& name) { OnPopupLoaded(loaded, name); });
}

void PopupManager::OnPopupLoaded(const Asset& asset, const std::string& assetName) {
  const PopupLoadingData loading = std::move(_loadingPopupData.extract(assetName).mapped());
  const std::string& popupId = loading.LoadingPopupName;
  const auto callback = _onPopupCloned.extract(popupId);
  GetWorld().Get<PopupWaits>().ByTemplate.erase(assetName);
  const PopupRef original = asset.As<SceneObject>();
  if (!original) {
    LogWrapper::LogErrorFormat("Unable to load the popup {0} from bundle", assetName);
    return;
  }
  _popupDatabase[popupId] = original;
  if (loading.IsPreloaded) EventDelegate::FirePopupLoaded(popupId);
  if (!loading.IsShown) return;
  SceneObject& popup = ClonePopup(*original, popupId, loading.LoadingPopupParameters);
  if (callback) callback.mapped()(popup);
}

// --- Closing

void PopupManager::Close(const PopupRef& popup) {
  if (!popup || popup->IsDestroyed()) return;
  // One that is only just being opened isn't in the list yet.
  if (IsPopupOpen() || popup->IsBelow(*_popupAnchor)) {
    const std::string name = popup->Name();
    SceneObject& closed = *popup;
    std::erase(_activatedPopupList, PopupRef(closed));
    if (const auto extension = closed.Get<PopupExtension>()) {
      extension->Open = {};
      extension->Question.reset();
    }
    if (const auto canvas = closed.Get<UiCanvas>()) canvas->ResetSortingLayerOffsets();
    GetWorld().Destroy(closed);
    GetWorld().Get<Engine::Afterimage>().Leave();
    EventDelegate::OnClosePopup(name);
  }
  ChooseCurrentPopup();
}

// The highest one; among equals the one that was opened last.
void PopupManager::ChooseCurrentPopup() {
  const auto heightOf = [](const PopupRef& popup) {
    const Canvas& canvas = *popup->Get<Canvas>();
    return std::pair(canvas.SortingLayerId(), canvas.SortingOrder);
  };
  _currentPopup = nullptr;
  for (const PopupRef& popup : OpenPopups()) {
    if (!_currentPopup || heightOf(popup) >= heightOf(_currentPopup)) _currentPopup = popup;
  }
  SetPopupActive(_currentPopup, true);
}

void PopupManager::ClosePopups(const std::vector<std::string>& popupsToClose) {
  for (const std::string& popupId : popupsToClose) Close(popupId);
}

void PopupManager::CloseAllPopup() {
  while (IsPopupOpen()) Close(GetLastPopupOpened());
}

void PopupManager::CloseAllPopup(PopupTag popupTag) {
  const std::vector<PopupRef> popups = OpenPopups();
  for (auto popup = popups.rbegin(); popup != popups.rend(); ++popup) {
    const auto extension = *popup ? (*popup)->Get<PopupExtension>() : nullptr;
    if (extension && extension->Tag == popupTag) Close(*popup);
  }
}

void PopupManager::OnBackPressed() {
  const bool isBlocked = UIManager::IsValid() && UIManager::Instance().IsInputsAllBlocked();
  if (AnswersBackButton && !isBlocked) OpenPanel::GoBack();
}

void PopupManager::HandleBackButtonPressedEvent() {
  // Where its own buttons are locked, the back button is, too.
  if (!_currentPopup || !Engine::CanvasGroup::AllowInput(*_currentPopup)) return;
  for (const auto& menu : _currentPopup->GetAllBelow<Engine::Dropdown>()) {
    if (menu->IsOpen()) return menu->Hide();
  }
  const auto current = _currentPopup->Get<PopupInterface>();
  if (current && !current->FireBackButtonPressedEvent()) Close(_currentPopup);
}

// --- What is open

const std::vector<PopupManager::PopupRef>& PopupManager::OpenPopups() const {
  std::erase_if(_activatedPopupList, [](const PopupRef& popup) { return !popup || popup->IsDestroyed(); });
  return _activatedPopupList;
}

size_t PopupManager::Count(std::string_view popupId) const {
  return std::ranges::count(OpenPopups(), popupId, [](const PopupRef& popup) { return popup->Name(); });
}

PopupManager::PopupRef PopupManager::GetPopupById(std::string_view popupId) const {
  for (const PopupRef& popup : OpenPopups()) {
    if (popup->Name() == popupId) return popup;
  }
  return nullptr;
}

PopupManager::PopupRef PopupManager::GetLastPopupOpened() const {
  return IsPopupOpen() ? _activatedPopupList.back() : nullptr;
}

bool PopupManager::IsLastPopupOpened(std::string_view popupId) const {
  const PopupRef last = GetLastPopupOpened();
  return last && last->Name() == popupId;
}

bool PopupManager::IsAnyPopupOpen(PopupTag popupTag) const {
  return std::ranges::any_of(OpenPopups(), [&](const PopupRef& popup) {
    const auto extension = popup->Get<PopupExtension>();
    return extension && extension->Tag == popupTag;
  });
}

bool PopupManager::IsPlayerAsked() const {
  return std::ranges::any_of(OpenPopups(), [](const PopupRef& popup) {
    const auto extension = popup->Get<PopupExtension>();
    return extension && extension->Question;
  });
}

bool PopupManager::isPopupOpenAndActive(std::string_view popupId) const {
  const PopupRef popup = GetPopupById(popupId);
  return popup && popup->IsActiveSelf();
}

void PopupManager::SetPopupFocus(std::string_view popupId, bool isActive) {
  SetPopupActive(GetPopupById(popupId), isActive);
}

void PopupManager::SetPopupActivation(std::string_view popupId, bool isActive) {
  if (const PopupRef popup = GetPopupById(popupId)) popup->SetActive(isActive);
}

}  // namespace Zal
