#include "map/popups/popup_challenge_description.h"

#include "base/values/text.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "engine/rendering/sprite.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/challenge_description_parameters.h"

namespace Zal {

using Keys = ChallengeDescriptionParameters;

using Engine::Ptr;

namespace {

std::string NameOf(PveDifficultyKind difficulty) {
  constexpr const char* NAMES[] = {"FRIENDLY", "BEGINNER", "EXPERIENCED", "ADVANCED",
                                   "EXPERT",   "MASTER",   "LEADER"};
  const auto number = static_cast<size_t>(difficulty);
  return number < std::size(NAMES) ? NAMES[number] : "";
}

}  // namespace

// --- A line

void DescriptionItem::Describe(Fields& fields) {
  fields("_icon", _icon);
  fields("_title", _title);
  fields("_body", _body);
}

void DescriptionItem::Setup(const std::optional<AssetIdentifier>& icon, const std::string& title,
                            const std::string& body) {
  _title->Owner().SetActive(!title.empty());
  if (!title.empty()) _title->SetText(Localize(title));
  _body->SetText(Localize(body));
  _icon->Owner().SetActive(false);
  if (!icon) return;
  const Ref<Engine::Image> image = _icon;
  AssetBundleManager::Instance().AwaitAsset<Engine::Sprite>(
      Ref<Engine::Component>(*this), icon, [image](const Engine::Asset& asset, const std::string&) {
        if (!image || !asset) return;
        image->Sprite = asset.As<Engine::Sprite>();
        image->Owner().SetActive(true);
      });
}

// --- The popup

bool PopupChallengeDesciption::ValidateParameters(const Ptr<Parameters>& parameters) {
  bool areAllThere = true;
  for (const ParameterKey& key : std::initializer_list<ParameterKey>{Keys::TITLE, Keys::DESCRIPTIONS,
                                                                     Keys::DIFFICULTY, Keys::END_TIME}) {
    if (parameters && parameters->hasParam(key)) continue;
    LogWrapper::Log("Missing parameters " + std::string(key.Name));
    areAllThere = false;
  }
  return areAllThere;
}

std::string PopupChallengeDesciption::TextOf(const Ptr<IPveDifficulty>& difficulty) {
  const std::string name = difficulty ? NameOf(difficulty->GetDifficulty()) : "";
  return name.empty() ? "" : Localize("IDS_PVE_DIFFICULTY_TITLE_" + name);
}

void PopupChallengeDesciption::OpenPopup(const Ptr<Parameters>& parameters) {
  if (ValidateParameters(parameters)) return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::Log("Cant Open PopupChallengeDesciptionPopup INVALID parameters");
}

void PopupChallengeDesciption::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_eventTimer", _eventTimer);
  fields("_panel", _panel);
  fields("_closeButton", _closeButton);
  fields("_descriptionItemTemplate", _descriptionItemTemplate);
}

void PopupChallengeDesciption::ArrangeTemplate() { _eventTimer->Text = _eventTimer->Sibling<Text>(); }

void PopupChallengeDesciption::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
}

void PopupChallengeDesciption::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(Keys::TITLE));
  ShowTime(parameters);
  for (const auto& description : parameters.getParam(Keys::DESCRIPTIONS)) {
    if (description)
      AddLine(description->GetIconAssetId(), description->GetTitle(), description->GetDescription());
  }
  const auto difficulty = parameters.getParam(Keys::DIFFICULTY);
  const std::string name = difficulty ? NameOf(difficulty->GetDifficulty()) : "";
  if (!name.empty())
    AddLine(difficulty->GetIconAssetId(), "IDS_PVE_DIFFICULTY_TITLE_" + name,
            "IDS_PVE_DIFFICULTY_DESC_" + name);
}

void PopupChallengeDesciption::ShowTime(const Parameters& parameters) {
  const bool isShown = !parameters.hasParam(Keys::DISPLAY_TIMER) || parameters.getParam(Keys::DISPLAY_TIMER);
  _eventTimer->Owner().SetActive(isShown);
  if (!isShown) return;
  _eventTimer->NetTimer.SetEndIn(parameters.getParam(Keys::END_TIME), TimeUnit::Second);
  _listeners.Add(_eventTimer->Callback, [this] { ClosePopup(); });
  _eventTimer->StartTimer();
}

void PopupChallengeDesciption::AddLine(const std::optional<AssetIdentifier>& icon, const std::string& title,
                                       const std::string& body) {
  Engine::Instantiate(_descriptionItemTemplate, _panel.Get()).Setup(icon, title, body);
}

}  // namespace Zal
