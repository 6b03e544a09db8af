#include "creatures/growth/track_popup.h"

#include <algorithm>

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "creatures/growth/popup_growth_info.h"
#include "creatures/growth/up_sale.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/routine.h"
#include "engine/scene/template.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/collection_way.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/scroll_rect_snap.h"

namespace Zal {

namespace {

Engine::Ptr<Parameters> OverTheTrack() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "Error");
  return parameters;
}

void TellOverTheTrack(const char* titleKey, const char* messageKey,
                      const Engine::Ptr<ResourceTypeData>& missing) {
  const auto parameters = OverTheTrack();
  parameters->addParam(PopupInfo::TITLE_KEY, Localize(titleKey));
  parameters->addParam(PopupInfo::MESSAGE_KEY, Localize(messageKey));
  parameters->addParam(PopupInfo::PICTURE_KEY, missing);
  PopupManager::Instance().Show(PopupInfo::POPUP_ID, parameters);
}

}  // namespace

void TrackPopup::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_levelText", _levelText);
  fields("_catalystsButton", _catalystsButton);
  fields("_steps", _steps);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
}

// --- Life

void TrackPopup::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(_blockerId);
  _listeners.Add(_closeButton->Clicked, this, &TrackPopup::Leave);
  SetBackAction([this] { Leave(); });
  _listeners.Add(_catalystsButton->Clicked, this, &TrackPopup::GoToRecycling);
  _listeners.Add(_infoButton->Clicked, [this] { PopupGrowthInfo::Open(_infoId); });
  // The player has bought what was missing.
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&...) { Refresh(); });
}

void TrackPopup::OnDisabled() { EventDelegate::OnShowBottomHud(_blockerId); }

void TrackPopup::Leave() {
  ClosePopup();
  WhenClosed();
}

// --- The steps

void TrackPopup::Begin(const std::string& creatureId, size_t steps, int32_t firstSeen) {
  _creature = PlayerSave::Instance().GetOwnedCreature(creatureId);
  _title->SetText(Localize(_creature->Data->LocalizedKeyName));
  for (size_t i = 0; i < steps; i++) {
    _all.emplace_back(Engine::Instantiate(Engine::Template<TrackStep>(), &*_steps));
    _listeners.Add(_all[i]->BuyButton().Clicked, [this, i] { Buy(i); });
  }
  Refresh();
  ScrollTo(firstSeen);
}

void TrackPopup::Refresh() {
  if (!_creature) return;
  _levelText->SetText(Localize("IDS_LEVEL_DYNAMIC", {_creature->Level}));
  SetLabel(*_catalystsButton, TextOfCatalysts());
  _catalystsButton->SetInteractable(PlayerSave::Instance().PlayerStatus->CanSeeRecombine);
  _abilities.emplace(*_creature);
  for (size_t i = 0; i < _all.size(); i++) _all[i]->Show(ViewOf(i));
}

void TrackPopup::ScrollTo(int32_t step) {
  if (!_all.empty()) Start(Scroll(std::clamp(step, 0, static_cast<int32_t>(_all.size()) - 1)));
}

Engine::Routine TrackPopup::Scroll(int32_t step) {
  // Until all steps have their places.
  co_await Engine::NextFrame();
  co_await Engine::NextFrame();
  co_await GlideIntoView(Engine::RectOf(*_all[size_t(step)]));
}

Engine::Routine TrackPopup::Celebrate(int32_t bought, float seconds) {
  if (bought >= 0 && bought < std::ssize(_all)) Start(Pulse(_all[size_t(bought)]->Owner(), 0.5f, 0.06f));
  co_await Engine::Seconds(seconds);
  ScrollTo(bought + 1);
}

// --- What is missing

void TrackPopup::TellOfDna(const char* messageKey, const Ptr<CreatureDNAResource>& dna, int64_t missing) {
  TellOverTheTrack("IDS_NEED_MORE_DNA", messageKey, dna);
  EventDelegate::FireOnShowNotEnoughDnaWindow(dna, int32_t(missing));
}

void TrackPopup::OfferRecycling(const Ptr<ResourceCost>& catalyst) {
  EventDelegate::FireOnShowNotEnoughCatalystWindow(catalyst);
  if (!PlayerSave::Instance().PlayerStatus->CanSeeRecombine)
    return TellOverTheTrack("IDS_NEED_MORE_CATALYSTS", "IDS_NEED_MORE_CATALYSTS_LATER",
                            catalyst->GetResourceTypeData());
  const auto parameters = OverTheTrack();
  parameters->addParam(PopupYesNo::PARAM_TXT_TITLE, Localize("IDS_NEED_MORE_CATALYSTS"));
  parameters->addParam(PopupYesNo::PARAM_TXT_MSG1, Localize("IDS_NEED_MORE_CATALYSTS_DESC"));
  parameters->addParam(PopupYesNo::PARAM_PICTURE, catalyst->GetResourceTypeData());
  parameters->addParam(PopupYesNo::PARAM_ACT_YES, {this, [this] { GoToRecycling(); }});
  PopupManager::Instance().Show(PopupYesNo::POPUP_ID, parameters);
}

void TrackPopup::GoToRecycling() {
  ClosePopup();
  GoToCollection(CollectibleTeamTab::Recycling, "Prestige");
}

}  // namespace Zal
