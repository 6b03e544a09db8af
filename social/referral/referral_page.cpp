#include "social/referral/referral_page.h"

#include <algorithm>
#include <ranges>

#include "base/values/units_of_time.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_list.h"
#include "data/records/social/referred_friends.h"
#include "engine/device/device.h"
#include "engine/interface/label.h"
#include "events/chat_events.h"
#include "events/friend_events.h"
#include "events/shell_events.h"
#include "social/known_names.h"
#include "social/profiles/open_profile.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/scrolled_list.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::TextAlignment;

namespace {

constexpr float MARGIN = 44, GAP = 20, MESSAGE = 110, BUTTON = 100, LINE = 44, HEADING = 56;

const std::vector<Ptr<FriendshipProgressItem>>& Tiers() {
  return DataManager::Instance().Data.FriendshipProgressTracker->FriendshipProgressItems;
}

bool IsRecruit(const RecruitSlotProgress& progress) {
  return progress.ReferredFriendInfo.Relationship == ReferralFriendRelationship::Mentee;
}

}  // namespace

// --- A reward

void ReferralMilestone::Describe(Engine::Fields& fields) {
  fields("_mark", _mark);
  fields("_levelText", _levelText);
  fields("_reward", _reward);
}

void ReferralMilestone::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  MakeSurface(*_mark, Engine::Hex(0xE0A92E));
  StyleLabel(*_levelText, 32, TextAlignment::Centre);
  SetWidth(LEAST_WIDTH);
}

void ReferralMilestone::SetWidth(float width) {
  PlacePart(*_mark, {0, HEIGHT - 46, width, 44});
  PlacePart(*_levelText, {0, HEIGHT - 46, width, 44});
  _reward->SetWidth(width);
  PlacePart(*_reward, {0, 0, width, HEIGHT - 54});
}

void ReferralMilestone::Show(const RecruitSlotProgress& progress, int32_t tier) {
  using State = CollectableReward::RewardState;
  const FriendshipProgressItem& item = *Tiers()[size_t(tier - 1)];
  const bool isRecruit = IsRecruit(progress);
  _mark->Owner().SetActive(tier == progress.CurrentProgressTier + 1);
  _levelText->SetText(Localize(item.ProgressTitleLoc));
  _reward->AheadText = item.ProgressDescLoc;
  _reward->Show(RewardItemValue(New<FixedQuantity>(1),
                                (isRecruit ? item.RewardsForMentor : item.RewardsForMentee).GetNoWarning()));
  _reward->OnCollect([tier, isRecruit, id = progress.ReferredFriendInfo.FriendAccountId] {
    ClaimReferredFriendReward_Request request;
    request.RewardTier = tier;
    request.IsMentor = isRecruit;
    if (isRecruit) request.MenteeId = id;
    return request;
  });
  _reward->SetState(progress.IsCollected(tier) ? State::Collected
                    : progress.IsReady(tier)   ? State::ReadyToCollect
                                               : State::Available);
}

// --- Two players

void ReferralCard::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_picture", _picture);
  fields("_name", _name);
  fields("_next", _next);
  fields("_removeButton", _removeButton);
  fields("_scrollRect", _scrollRect);
}

void ReferralCard::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  MakeSurface(*_surface, Engine::Hex(0x24405F));
  PlacePart(*_surface, {0, 0, WIDTH, HEIGHT});
  StyleLabel(*_name, 42, TextAlignment::Left);
  PlacePart(*_picture, {24, HEIGHT - 112, 88, 88});
  PlacePart(*_name, {132, HEIGHT - 72, 580, 52});
  StyleLabel(*_next, 30, TextAlignment::Left);
  _next->IsBold = false;
  PlacePart(*_next, {132, HEIGHT - 116, 580, 40});
  PlacePart(*_removeButton, {WIDTH - 264, HEIGHT - 104, 240, 80});
  PlacePart(*_scrollRect, {24, 24, WIDTH - 48, ReferralMilestone::HEIGHT});
}

void ReferralCard::OnCreated() { _tiers = BeginAtLeft(*_scrollRect, ReferralMilestone::HEIGHT); }

void ReferralCard::OnEnabled() {
  _listeners.Add(_removeButton->Clicked, [this] { AskToRemove(); });
}

void ReferralCard::Show(const RecruitSlotProgress& progress) {
  _progress = progress;
  const ReferralFriendInfo& info = progress.ReferredFriendInfo;
  const std::string name = KnownNames::Instance().Of(info.FriendAccountId);
  _name->SetText((name.empty() ? "…" : name) + "  <size=75%>" +
                 Localize("IDS_CONTAINER_LEVEL", {info.CurrentLevel}) + "</size>");
  ShowPlayerBadge(*_picture, KnownNames::Instance().IconOf(info.FriendAccountId), info.FriendAccountId);
  const int32_t tier = progress.CurrentProgressTier;
  const std::string next =
      tier >= std::ssize(Tiers())
          ? Localize("IDS_RAF_TRACK_COMPLETE")
          : Localize(IsRecruit(progress) ? "IDS_RAF_NEXT_MILESTONE_RECRUIT" : "IDS_RAF_NEXT_MILESTONE_MENTOR",
                     {Tiers()[size_t(tier)]->AssosiatedLevel});
  _next->SetText(IsRecruit(progress) ? next : Localize("IDS_RAF_MY_MENTOR") + " · " + next);
  _removeButton->Owner().SetActive(IsRecruit(progress));
  SetLabel(*_removeButton, Localize("IDS_RAF_REMOVE"));
  ShowMilestones();
}

// A few share the whole width.
void ReferralCard::ShowMilestones() {
  const float count = float(std::max<size_t>(Tiers().size(), 1));
  const float width =
      std::max((_scrollRect->Rect().Width() + GAP) / count - GAP, ReferralMilestone::LEAST_WIDTH);
  const bool isFirstTime = _milestones.Count() == 0;
  _milestones.Show(std::views::iota(int32_t{1}, int32_t(Tiers().size()) + 1),
                   [this, width](ReferralMilestone& milestone, int32_t tier) {
                     PlaceFromTop(milestone, float(tier - 1) * (width + GAP), 0,
                                  {width, ReferralMilestone::HEIGHT});
                     milestone.SetWidth(width);
                     milestone.Show(_progress, tier);
                   });
  SetRowWidth(*_scrollRect, count * (width + GAP) - GAP);
  if (isFirstTime) _scrollRect->ScrollToElement(static_cast<int32_t>(PresentTier()));
}

size_t ReferralCard::PresentTier() const {
  size_t tier = 0;
  while (tier + 1 < _milestones.Count() && _progress.IsCollected(int32_t(tier) + 1)) tier++;
  return tier;
}

void ReferralCard::OnPointerClick(const Engine::PointerEvent&) {
  const int64_t account = _progress.ReferredFriendInfo.FriendAccountId;
  EventDelegate::OnOpenTooltipActions(account, EventDelegate::TooltipContext::Mentee);
  OpenProfile(account);
}

void ReferralCard::AskToRemove() const {
  PopupConfirmation::Ask(
      {.Title = Localize("IDS_RAF_REMOVE"),
       .Message = Localize("IDS_RAF_REMOVE_RECRUIT_POPUP_DESC",
                           {KnownNames::Instance().Of(_progress.ReferredFriendInfo.FriendAccountId)}),
       .Confirm = Always([id = _progress.ReferredFriendInfo.FriendAccountId] {
         RemoveRecruit_Request request;
         request.MenteeId = id;
         const auto asked = Ask(request);
         asked.WhenDone([asked] {
           const auto answer = asked.Result();
           if (!answer || HasSucceeded(answer)) return;
           // He has deleted his account, or was removed meanwhile: then the list is old.
           if (answer->Result == CommandResults::NOT_A_MENTEE)
             return Ask(GetReferredFriend_Request()).Forget();
           EventDelegate::TellFailure();
         });
       })});
}

// --- All of them

void ReferralPage::Describe(Engine::Fields& fields) {
  fields("_message", _message);
  fields("_places", _places);
  fields("_invitationText", _invitationText);
  fields("_inviteButton", _inviteButton);
  fields("_scrollRect", _scrollRect);
  fields("_mentorHeading", _mentorHeading);
  fields("_recruitsHeading", _recruitsHeading);
  fields("_nothingHere", _nothingHere);
}

void ReferralPage::ArrangeTemplate() {
  PlaceFromTop(*_message, MARGIN, GAP, {ReferralCard::WIDTH, MESSAGE});
  _message->Alignment = TextAlignment::Centre;
  PlaceFromTop(*_inviteButton, 240, GAP + MESSAGE + GAP, {600, BUTTON});
  constexpr float BELOW = MESSAGE + BUTTON + 3 * GAP, HALF = ReferralCard::WIDTH / 2;
  PlaceFromTop(*_places, MARGIN, BELOW, {HALF, LINE});
  StyleLabel(*_places, 32, TextAlignment::Left);
  PlaceFromTop(*_invitationText, MARGIN + HALF, BELOW, {HALF, LINE});
  StyleLabel(*_invitationText->Text, 32, TextAlignment::Right);
  Engine::RectTransform& list = Engine::RectOf(*_scrollRect);
  list.Stretch();
  list.SetOffsetMin({MARGIN, GAP});
  list.SetOffsetMax({-MARGIN, -MESSAGE - BUTTON - LINE - 4 * GAP});
  _scrollRect->ScrollsHorizontally = false;
  _nothingHere->PlaceAtFoot();
}

void ReferralPage::OnCreated() {
  _container = BeginAtTop(*_scrollRect);
  for (const auto& heading : {_mentorHeading, _recruitsHeading}) {
    heading->Owner().SetParent(_container.Get(), Engine::KeepPlace::Local);
    StyleLabel(*heading, 40, TextAlignment::Left);
  }
}

void ReferralPage::OnEnabled() {
  _message->SetText(Localize("IDS_INVITE_FRIEND") + "\n" + Localize("IDS_INVITE_FRIEND_REWARD"));
  SetLabel(*_inviteButton, Localize("IDS_RAF_INVITE"));
  _invitationText->SetPreTextLocId("IDS_RAF_RECRUIT_PENDING");
  _listeners.Add(_invitationText->Callback, [] {
    Ask(GetReferredFriend_Request()).Forget();
    EventDelegate::FireReferredFriendFlagsUpdated();
  });
  _listeners.Add(_inviteButton->Clicked, [this] { Start(Invite()); });
  _listeners.Add(ReferralNews::Instance().Changed, this, &ReferralPage::Refresh);
  _listeners.Add(EventDelegate::ChatMissingInfoFetched, this, &ReferralPage::Refresh);
  Refresh();
  Start(Look());
}

// Not yet when the page is only made, and hidden behind another tab at once.
Engine::Routine ReferralPage::Look() {
  co_await Engine::NextFrame();
  ReferralNews::Instance().OnSeen();
  // Recruits may have grown meanwhile.
  Ask(GetReferredFriend_Request()).Forget();
}

void ReferralPage::OnDisabled() {
  StopRoutines();
  if (ReferralNews::IsValid()) ReferralNews::Instance().OnLeft();
}

// How far the player is with who has brought him comes first, unless he has reached all and a recruit hasn't.
void ReferralPage::Refresh() {
  const auto isRunning = [](const RecruitSlotProgress& progress) {
    return std::ssize(progress.LastProgressTierCollected) < std::ssize(Tiers());
  };
  const ReferredFriendSave& save = ReferralNews::Save();
  std::vector<RecruitSlotProgress> all = save.Recruits();
  std::ranges::stable_partition(all, isRunning);
  const bool isOwnDone = save.MentorProgress && !isRunning(*save.MentorProgress);
  const bool isLast = isOwnDone && std::ranges::any_of(all, isRunning);
  _mentorHeading->Owner().SetActive(bool(save.MentorProgress));
  _mentorHeading->SetText(Localize(isOwnDone ? "IDS_RAF_MY_COMPLETED_PROGRESS" : "IDS_RAF_MY_PROGRESS"));
  _recruitsHeading->Owner().SetActive(!all.empty());
  _recruitsHeading->SetText(Localize("IDS_RAF_MY_RECRUITS"));
  if (save.MentorProgress) all.insert(isLast ? all.end() : all.begin(), *save.MentorProgress);
  float top = 0;
  const Engine::Text* last = nullptr;
  _cards.Show(all, [&](ReferralCard& card, const RecruitSlotProgress& progress) {
    const Engine::Text& heading = IsRecruit(progress) ? *_recruitsHeading : *_mentorHeading;
    if (std::exchange(last, &heading) != &heading) {
      PlaceFromTop(heading, 0, top, {ReferralCard::WIDTH, HEADING});
      top += HEADING + GAP / 2;
    }
    PlaceFromTop(card, 0, top, {ReferralCard::WIDTH, ReferralCard::HEIGHT});
    top += ReferralCard::HEIGHT + GAP;
    card.Show(progress);
  });
  _scrollRect->Content->SetSizeDelta({0, top});
  if (all.empty()) {
    _nothingHere->Say({"IDS_RAF_NONE"});
  } else {
    _nothingHere->Hide();
  }
  ShowPlaces();
}

void ReferralPage::ShowPlaces() {
  const ReferredFriendSave& save = ReferralNews::Save();
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  if (settings)
    _places->SetText(Localize("IDS_RAF_PLACES", {int32_t(save.Recruits().size()), settings->MaxMenteeCount}));
  const int64_t end = !settings || save.CreatedTokens.empty()
                          ? 0
                          : save.CreatedTokens.back().CreationTime +
                                settings->InvitationExpirationTimeInHours * Orvex::MS_PER_HOUR;
  const bool isOpen = end > NetworkTimer::GetServerTime();
  _invitationText->Owner().SetActive(isOpen);
  if (!isOpen) return;
  _invitationText->NetTimer.SetEndTimestamp(end);
  _invitationText->StartTimer();
}

Engine::Routine ReferralPage::Invite() {
  const InputBlock wait("Invitation being made");
  const auto answer = co_await Ask(RAFTokenCreated_Request());
  const bool hasOne = HasSucceeded(answer) && !answer->Save.CreatedTokens.empty();
  if (hasOne)
    GetWorld().Get<Engine::Device>().Clipboard =
        ReferredFriendSave::LinkOf(answer->Save.CreatedTokens.back().Token);
  ToasterNotificationCenter::Instance().Post(hasOne ? "IDS_RAF_LINK_COPIED" : "IDS_RAF_NO_INVITATION");
}

}  // namespace Zal
