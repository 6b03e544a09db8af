// Opens popups by their ids, stacks them, and closes them. Main thread only.
//
//   auto parameters = New<Parameters>();
//   parameters->addParam(PopupInfo::TITLE_KEY, Localize("IDS_GIFT"));
//   PopupManager::Instance().Show(PopupInfo::POPUP_ID, parameters);
//
// The topmost popup is the current one: it alone takes input, and the back button is its. Popups stay when
// scenes change. An open popup is known by its id, which several may share.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/params/parameters.h"
#include "core/singleton/component_singleton.h"
#include "data/framework/forward.h"
#include "engine/interface/canvas.h"
#include "engine/tasks/task.h"
#include "ui/popups/popup_extension.h"

namespace Engine {
class Asset;
}

namespace Zal {

struct PopupData;

struct PopupParameters {
  // Any popup may be given this: the name of a sorting layer to show it in.
  static constexpr Key<std::string> OVERRIDE_SORTING_LAYER = "OverrideSortingLayer";
};

class PopupManager : public ComponentSingleton<PopupManager> {
 public:
  using PopupRef = Engine::Ref<Engine::SceneObject>;
  using ParametersPtr = Engine::Ptr<Parameters>;
  using Callback = std::function<void(Engine::SceneObject& popup)>;

  // --- Opening. An unknown id is logged, and nothing opens.
  // The popup is there, with its parameters, when this returns, unless its template has yet to be loaded. The
  // callback gets it either way. While a popup is on its way, further calls for it open nothing.
  void Show(std::string_view popupId, const ParametersPtr& parameters = nullptr, Callback callback = nullptr);
  void Show(std::string_view popupId, Callback callback) { Show(popupId, nullptr, std::move(callback)); }
  // Waits some milliseconds, opens the popup, and ends with the first component of a class that is there.
  template <class T>
  static Engine::Task<Engine::Ref<T>> ShowAsync(std::string popupId, ParametersPtr parameters,
                                                int32_t waitTime);
  // So that a later Show need not load.
  void PreloadPopup(std::string_view popupId);
  // True for the code that runs while a popup is being opened.
  bool IsOpeningPopup = false;

  // --- Closing
  void Close(const PopupRef& popup);
  // The one that was opened first.
  void Close(std::string_view popupId) { Close(GetPopupById(popupId)); }
  void ClosePopups(const std::vector<std::string>& popupsToClose);
  void CloseAllPopup();
  void CloseAllPopup(PopupTag popupTag);
  // The current popup decides what the back button does; without a listener of its own, it is closed. A list of choices
  // that is open in it is closed first.
  void HandleBackButtonPressedEvent();
  // Until somebody else decides what the back button does (ui/back_button/).
  bool AnswersBackButton = true;

  // --- What is open
  bool IsPopupOpen() const { return !OpenPopups().empty(); }
  bool HasMultiplePopupsOpened() const { return OpenPopups().size() > 1; }
  bool IsPopupOpen(std::string_view popupId) const { return Count(popupId) > 0; }
  bool IsOnlyPopupOpen(std::string_view popupId) const { return Count(popupId) == 1 && Count() == 1; }
  bool IsLastPopupOpened(std::string_view popupId) const;
  bool MultiplePopupsOpen(std::string_view popupId) const { return Count(popupId) > 1; }
  bool IsAnyPopupOpen(PopupTag popupTag) const;
  // There is one that he must answer. Whatever only tells something waits.
  bool IsPlayerAsked() const;
  bool isPopupOpenAndActive(std::string_view popupId) const;
  // The one that was opened first, or none.
  PopupRef GetPopupById(std::string_view popupId) const;
  PopupRef GetLastPopupOpened() const;
  // Empty without a current popup.
  std::string GetCurrentPopupId() const { return _currentPopup ? _currentPopup->Name() : ""; }
  // What is to be seen over the popups can be put here.
  Engine::SceneObject& GetcanvasTransform() const { return _canvas->Owner(); }

  // --- Single popups, by the id of the one that was opened first
  void SetPopupFocus(std::string_view popupId, bool isActive);
  void SetPopupActivation(std::string_view popupId, bool isActive);

 private:
  struct PopupLoadingData {
    std::string LoadingPopupName;
    ParametersPtr LoadingPopupParameters;
    // It may be preloaded and asked for meanwhile, or the other way round.
    bool IsShown = false, IsPreloaded = false;
  };

  void OnCreated() override;
  void OnBackPressed();

  // Opening
  PopupRef FindTemplate(const std::string& popupId) const;
  Engine::Ptr<PopupData> FindPopupData(const std::string& popupId) const;
  void Load(const std::string& popupId, const PopupData& popup, const ParametersPtr& parameters,
            Callback callback);
  void LoadTemplate(const AssetIdentifier& asset);
  void OnPopupLoaded(const Engine::Asset& asset, const std::string& assetName);
  Engine::SceneObject& ClonePopup(Engine::SceneObject& original, const std::string& popupId,
                                  const ParametersPtr& parameters);
  static void GiveParameters(Engine::SceneObject& popup, const ParametersPtr& parameters);
  void ListenToBackButton(Engine::SceneObject& popup);
  void ChooseCurrentPopup();
  static void SetPopupActive(const PopupRef& popup, bool active);

  // In the order of opening, without those that others destroyed.
  const std::vector<PopupRef>& OpenPopups() const;
  size_t Count() const { return OpenPopups().size(); }
  size_t Count(std::string_view popupId) const;

  PopupRef _popupAnchor;
  Engine::Ref<Engine::Canvas> _canvas;
  mutable std::vector<PopupRef> _activatedPopupList;
  PopupRef _currentPopup;
  std::map<std::string, PopupRef> _popupDatabase;             // loaded templates, by popup id
  std::map<std::string, PopupLoadingData> _loadingPopupData;  // by the template's name within its bundle
  std::map<std::string, Callback> _onPopupCloned;             // of popups that are being loaded, by popup id
};

template <class T>
Engine::Task<Engine::Ref<T>> PopupManager::ShowAsync(std::string popupId, ParametersPtr parameters,
                                                     int32_t waitTime) {
  co_await Engine::Delay(waitTime / 1000.0);
  Instance().Show(popupId, parameters);
  Engine::Ref<T> shown;
  while (!(shown = Engine::World::Current().Find<T>())) co_await Engine::Delay(0);
  co_return shown;
}

}  // namespace Zal
