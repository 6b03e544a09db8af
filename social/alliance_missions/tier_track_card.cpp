#include "social/alliance_missions/tier_track_card.h"

#include "commands/framework/ask.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "social/alliance_missions/popup_tier_infos.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::TextAlignment;
using TierState = Tier::GuildTierState;

namespace {

constexpr float MARGIN = 24, HEAD = 236, PICTURE = 170, GAP = 12, BUTTON = 250, ICON = 52;
constexpr float TEXT = PICTURE + 2 * MARGIN, TEXT_WIDTH = TierTrackCard::WIDTH - TEXT - BUTTON - 2 * MARGIN;

}  // namespace

float TierTrackCard::HeightFor(const TierTrack& track) {
  return HEAD + float(track.ActiveTier()->Missions.size()) * (GuildMissionRow::HEIGHT + GAP) + GAP;
}

void TierTrackCard::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_incubator", _incubator);
  fields("_stars", _stars);
  fields("_trackIcon", _trackIcon);
  fields("_name", _name);
  fields("_description", _description);
  fields("_guildIcon", _guildIcon);
  fields("_tierText", _tierText);
  fields("_stepButton", _stepButton);
  fields("_tiersButton", _tiersButton);
  fields("_missions", _missions);
  fields("_confetti", _confetti);
}

void TierTrackCard::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  MakeSurface(*_surface, Engine::Hex(0x24405F));
  Engine::RectOf(*_surface).Stretch();
  PlaceFromTop(*_incubator, MARGIN, MARGIN, {PICTURE, PICTURE});
  StyleLabel(*_stars, 40, TextAlignment::Centre);
  PlaceFromTop(*_stars, MARGIN, MARGIN + PICTURE - 30, {PICTURE, 48});
  PlaceFromTop(*_confetti, MARGIN - PICTURE, MARGIN - PICTURE, {3 * PICTURE, 3 * PICTURE});
  StyleLabel(*_name, 42, TextAlignment::Left);
  PlaceFromTop(*_trackIcon, TEXT, MARGIN, {ICON, ICON});
  PlaceFromTop(*_name, TEXT + ICON + GAP, MARGIN, {TEXT_WIDTH - ICON - GAP, ICON});
  StyleLabel(*_description, 28, TextAlignment::Left);
  _description->IsBold = false;
  _description->Wraps = true;
  PlaceFromTop(*_description, TEXT, MARGIN + 54, {TEXT_WIDTH, 76});
  StyleLabel(*_tierText, 30, TextAlignment::Left);
  PlaceFromTop(*_guildIcon, TEXT, MARGIN + 131, {ICON, ICON});
  PlaceFromTop(*_tierText, TEXT + ICON + GAP, MARGIN + 136, {TEXT_WIDTH - ICON - GAP, 42});
  PlaceFromTop(*_stepButton, WIDTH - MARGIN - BUTTON, MARGIN, {BUTTON, 92});
  PlaceFromTop(*_tiersButton, WIDTH - MARGIN - BUTTON, MARGIN + 104, {BUTTON, 76});
  FillBelow(Engine::RectOf(*_missions), HEAD);
}

void TierTrackCard::OnEnabled() {
  _listeners.Add(_stepButton->Clicked, [this] { Start(DoStep()); });
  _listeners.Add(_tiersButton->Clicked, [this] { PopupTierInfos::Open(_track->Key); });
  _listeners.Add(GuildMissionManager::Instance().Upgraded, [this](const std::string& key) {
    if (_track && _track->Key == key) Celebrate();
  });
}

void TierTrackCard::Show(const Ptr<TierTrack>& track) {
  _track = track;
  if (const auto icon = track->Data->Icon.GetNoWarning()) _trackIcon->LoadImageFromBundle(*icon);
  _guildIcon->Show(GuildProvider::Instance().IconId());
  _name->SetText(Localize(track->Data->Title));
  _description->SetText(Localize(track->Data->Description));
  SetLabel(*_tiersButton, Localize("IDS_GUILDMISSION_TIERS"));
  ShowIncubator();
  ShowStep();
  std::vector<size_t> places(track->ActiveTier()->Missions.size());
  for (size_t i = 0; i < places.size(); i++) places[i] = i;
  _rows.Show(places, [&](GuildMissionRow& row, size_t place) {
    PlaceFromTop(row, MARGIN, float(place) * (GuildMissionRow::HEIGHT + GAP),
                 {GuildMissionRow::WIDTH, GuildMissionRow::HEIGHT});
    row.Show(track, place);
  });
}

// That of the last tier that he has behind him; the first one is faint until then.
void TierTrackCard::ShowIncubator() {
  const size_t reached = _track->Reached();
  TierInfoRow::ShowIncubator(*_incubator, *_track->Tiers[reached == 0 ? 0 : reached - 1]);
  _incubator->SetAlpha(reached == 0 ? 0.4f : 1);
  _stars->SetText(StarsOf(reached));
  if (reached == _track->Tiers.size())
    return _tierText->SetText(Localize("IDS_GUILDMISSION_TIERS_DONE", {int32_t(reached)}));
  const Ptr<Tier>& tier = _track->ActiveTier();
  _tierText->SetText(
      Localize("IDS_GUILDMISSION_TIER", {int32_t(_track->ActiveIndex()) + 1, int32_t(_track->Tiers.size()),
                                         int32_t(tier->CountCompleted()), int32_t(tier->Missions.size())}));
}

void TierTrackCard::ShowStep() {
  const TierState state = _track->ActiveTier()->State();
  const bool isLast = _track->ActiveIndex() + 1 == _track->Tiers.size();
  _stepButton->Owner().SetActive(state == TierState::ReadyToUpgrade || state == TierState::ReadyToCollect);
  SetLabel(*_stepButton, Localize(state == TierState::ReadyToCollect ? "IDS_COLLECT"
                                  : isLast                           ? "IDS_GUILDMISSION_FINISH"
                                                                     : "IDS_GUILDMISSION_UPGRADE"));
}

void TierTrackCard::Celebrate() {
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Tier_Up"));
  _confetti->Throw();
  Start(Pulse(_incubator->Owner(), 0.9f, 0.3f));
  Start(PopIn(_stars->Owner(), 0.4f));
}

Engine::Routine TierTrackCard::DoStep() {
  const InputBlock wait("Guild mission being claimed");
  if (_track->ActiveTier()->State() == TierState::ReadyToUpgrade) {
    ClaimGuildMissionTierUpgrade_Request request;
    request.GuildMissionTierTrackKey = _track->Key;
    request.GuildMissionTierGuid = _track->ActiveTier()->Progress.TierGuid;
    const auto answer = co_await Ask(request);
    if (!HasSucceeded(answer)) GuildMissionManager::Instance().OnClaimRefused();
  } else {
    ClaimGuildMissionTier_Request request;
    request.GuildMissionTierTrackKey = _track->Key;
    request.GuildMissionTierTrackGUID = _track->Guid;
    const auto answer = co_await Ask(request);
    if (!HasSucceeded(answer)) GuildMissionManager::Instance().OnClaimRefused();
  }
}

}  // namespace Zal
