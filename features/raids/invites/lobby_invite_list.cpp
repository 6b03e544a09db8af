#include "features/raids/invites/lobby_invite_list.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "features/raids/muted/muted_players.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/scrolled_list.h"

namespace Zal {

namespace {

constexpr float MARGIN = (1080 - LobbyInviteNotification::WIDTH) / 2, TITLE_HEIGHT = 110, BUTTON = 84;

}  // namespace

void LobbyFriendlyInviteNotificationController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_closeButton", _closeButton);
  fields("_scrollRect", _scrollRect);
}

void LobbyFriendlyInviteNotificationController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  Engine::RectOf(*this).Stretch();  // over the page on which it lies
  const auto fill = [](const Engine::Component& part, float top) {
    Engine::RectTransform& area = Engine::RectOf(part);
    area.SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
    area.SetOffsetMin({0, 0});
    area.SetOffsetMax({0, -top});
  };
  fill(*_background, 0);
  fill(*_scrollRect, TITLE_HEIGHT);
  _background->Colour = Engine::Hex(0x12263B);
  Engine::RectTransform& title = Engine::RectOf(*_title);
  title.SetAnchors({0, 1 - Engine::TOP_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
  title.SetOffsetMin({MARGIN, -TITLE_HEIGHT});
  title.SetOffsetMax({-MARGIN, 0});
  StyleLabel(*_title, 50, Engine::TextAlignment::Centre);
  _scrollRect->ScrollsHorizontally = false;
  Engine::RectTransform& close = Engine::RectOf(*_closeButton);
  close.SetAnchors({1, 1 - Engine::TOP_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
  close.SetPivot({1, 1});
  close.SetAnchoredPosition({-MARGIN, (BUTTON - TITLE_HEIGHT) / 2});
  close.SetSize({BUTTON, BUTTON});
}

void LobbyFriendlyInviteNotificationController::OnCreated() {
  Engine::SceneObject& list = BeginAtTop(*_scrollRect);
  auto& column = list.Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 20;
  column.ChildAlignment = Engine::TextAlignment::Top;
  list.Add<Engine::SizeFitter>().VerticalFit = Engine::Fit::PreferredSize;
  _list = list;
}

void LobbyFriendlyInviteNotificationController::OnEnabled() {
  _title->SetText(Localize("IDS_RAID_INVITES"));
  RaidInviteManager::Watch(_listeners, [this] { Refresh(); });
  _listeners.Add(_closeButton->Clicked, this, &LobbyFriendlyInviteNotificationController::PutAside);
  _isOpen = false;
  Refresh();
}

// They wait on the map until their time is over.
void LobbyFriendlyInviteNotificationController::PutAside() {
  for (const auto& invite : RaidInviteManager::Instance().RaidInvites()) _aside.insert(invite->LoopUUID);
  _isOpen = false;
  Refresh();
}

void LobbyFriendlyInviteNotificationController::Refresh() {
  const auto isHeard = [](const Ptr<RaidInvite>& invite) {
    return !MutedPlayers::Instance().IsPlayerMuted(invite->InviterAccountId);
  };
  std::vector<Ptr<RaidInvite>> invites = RaidInviteManager::Instance().RaidInvites();
  std::ranges::stable_partition(invites, isHeard);
  // Whom he has just muted stays there until he goes on, so that he can change his mind.
  _isOpen = !invites.empty() && (_isOpen || std::ranges::any_of(invites, [&](const auto& invite) {
                                   return isHeard(invite) && !_aside.contains(invite->LoopUUID);
                                 }));
  for (Engine::SceneObject* const part :
       {&_background->Owner(), &_title->Owner(), &_scrollRect->Owner(), &_closeButton->Owner()})
    part->SetActive(_isOpen);
  if (!_isOpen) invites.clear();
  _cards.Show(invites, [](LobbyInviteNotification& card, const Ptr<RaidInvite>& invite) {
    card.SetInvite(invite);
    CallToActionHelper::RemoveSocialMessage(invite->GetNotificationId());
  });
}

}  // namespace Zal
