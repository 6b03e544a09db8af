#include "social/alliance/screens/guild_finder.h"

#include <algorithm>

#include "content/audio/audio_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "engine/interface/label.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/guild_tracking.h"
#include "social/alliance/screens/popup_create_guild.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "social/alliance/screens/typed_texts.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/shell/input_block.h"
#include "ui/shell/server_wait.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void GuildFinder::Describe(Engine::Fields& fields) {
  fields("_createButton", _createButton);
  fields("_joinAnyButton", _joinAnyButton);
  fields("_nameInput", _nameInput);
  fields("_searchButton", _searchButton);
  fields("_message", _message);
  fields("_list", _list);
  fields("_nothingHere", _nothingHere);
}

void GuildFinder::ArrangeTemplate() {
  _list->UseCells<GuildRow>();
  constexpr float TOP = 30, SIDE = 36, HEIGHT = 100, SEARCH_WIDTH = 260, GAP = 20;
  const auto place = [](Engine::Component& part, float top, float height, float right) {
    Engine::RectTransform& rect = Engine::RectOf(part);
    rect.SetAnchors({0, 1}, {1, 1});
    rect.SetOffsetMin({SIDE, -top - height});
    rect.SetOffsetMax({-right, -top});
  };
  float left = 0;
  for (const auto& half : std::initializer_list<Engine::Ref<Engine::Button>>{_createButton, _joinAnyButton}) {
    Engine::RectTransform& rect = Engine::RectOf(*half);
    rect.SetAnchors({left, 1}, {left + 0.5f, 1});
    rect.SetOffsetMin({left == 0 ? SIDE : GAP / 2, -TOP - HEIGHT});
    rect.SetOffsetMax({left == 0 ? -GAP / 2 : -SIDE, -TOP});
    left = 0.5f;
  }
  place(*_nameInput, TOP + HEIGHT + GAP, HEIGHT, SIDE + SEARCH_WIDTH + GAP);
  Engine::RectTransform& search = Engine::RectOf(*_searchButton);
  search.SetAnchors({1, 1}, {1, 1});
  search.SetPivot({1, 1});
  search.SetAnchoredPosition({-SIDE, -TOP - HEIGHT - GAP});
  search.SetSize({SEARCH_WIDTH, HEIGHT});
  place(*_message, TOP + (HEIGHT + GAP) * 2, 60, SIDE);
  Engine::RectTransform& list = Engine::RectOf(*_list);
  list.Stretch();
  list.SetOffsetMin({SIDE, 16});
  list.SetOffsetMax({-SIDE, -TOP - (HEIGHT + GAP) * 2 - 80});
  _nothingHere->PlaceAtFoot();
}

void GuildFinder::OnEnabled() {
  const auto label = [](Engine::Button& button, const char* key) { SetLabel(button, Localize(key)); };
  label(*_createButton, "IDS_CREATE_ALLIANCE");
  label(*_joinAnyButton, "IDS_FIND_ALLIANCE");
  label(*_searchButton, "IDS_SEARCH");
  _nameInput->Placeholder->Owner().Get<Engine::Text>()->SetText(Localize("IDS_ALLIANCE_NAME_HINT"));
  _listeners.Add(_createButton->Clicked, &PopupCreateGuild::OpenToCreate);
  _createButton->Owner().SetActive(!RunningGame::Current().IsChild());
  _listeners.Add(_joinAnyButton->Clicked, this, &GuildFinder::AskToJoinAny);
  _listeners.Add(_joinAnyButton->NotInteractableOnClick,
                 [] { ToasterNotificationCenter::Instance().Post("IDS_ERROR_JOIN_GUILD_DEFAULT"); });
  _joinAnyButton->SetInteractable(_bestOpenGuild != 0);
  _listeners.Add(_searchButton->Clicked, [this] { Start(Search()); });
  _listeners.Add(_nameInput->Changed, [this](const std::string&) { OnNameTyped(); });
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &GuildFinder::Refresh);
  _nothingHere->Hide();
  _isNew = true;
  _list->Initialise(*this);
  OnNameTyped();
  Refresh();
  // Nobody tells this player that an alliance has declined his wish.
  GuildProvider::Refresh().Forget();
}

// --- What there is

void GuildFinder::Refresh() {
  if (!Owner().IsActive()) return;  // the same news have just brought the player's alliance
  _showing.Stop();
  _showing = Start(ShowGuilds());
}

Engine::Routine GuildFinder::ShowGuilds() {
  const ServerWait wait;
  const auto invitations = GuildProvider::Instance().Invitations();
  std::vector<int64_t> senders;
  for (const auto& invitation : invitations) senders.push_back(invitation.AccountIdSender);
  const GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds(senders);
  const std::vector<OrvexNet::ActiveGuild> guilds = co_await GuildProvider::GetSuggestedGuilds();
  _shown.clear();
  for (const auto& invitation : invitations) {
    const auto sender = infos.find(invitation.AccountIdSender);
    _shown.push_back(MakeEntry(invitation, GamerIdProvider::GetPseudoFromGamerId(
                                               sender == infos.end() ? "" : sender->second.GamerId)));
  }
  for (const auto& request : GuildProvider::Instance().SentRequests()) _shown.push_back(MakeEntry(request));
  for (const auto& guild : guilds)
    if (!Engine::Contains(_shown, guild.GuildId, &GuildRow::Entry::GuildId))
      _shown.push_back(MakeEntry(guild));
  const auto open = std::ranges::find(guilds, GuildType::Open, &OrvexNet::ActiveGuild::Type);
  _bestOpenGuild = open == guilds.end() ? 0 : open->GuildId;
  _joinAnyButton->SetInteractable(_bestOpenGuild != 0);
  _list->ReloadInPlace();
  if (std::exchange(_isNew, false)) TurnIn(*this, _list->Cells());
  constexpr size_t ROOM = 4;  // rows above it
  if (_shown.size() > ROOM) {
    _nothingHere->Hide();
  } else {
    _nothingHere->Say({"IDS_ALLIANCE_WHY"});
  }
}

GuildRow::Entry GuildFinder::MakeEntry(const OrvexNet::GuildInvitation& invitation,
                                       const std::string& sender) {
  const auto answer = [this, invitation](bool isAccepted) { Start(Answer(invitation, isAccepted)); };
  return {.GuildId = invitation.GuildId,
          .IconId = invitation.GuildIconId,
          .Name = GuildName(invitation.GuildAlias),
          .Line = Localize("IDS_GUILD_INVITE_SENDER", {sender}),
          .Until = invitation.ExpirationDate,
          .Agree = Localize("IDS_FRIENDS_ACCEPT"),
          .Refuse = Localize("IDS_FRIENDS_DECLINE"),
          .OnAgree = [answer] { answer(true); },
          .OnRefuse = [answer] { answer(false); }};
}

GuildRow::Entry GuildFinder::MakeEntry(const OrvexNet::RequestSent& asked) {
  return {.GuildId = asked.GuildId,
          .IconId = asked.GuildIconId,
          .Name = GuildName(asked.GuildAlias),
          .Line = Localize("IDS_PENDING_LEADER_APPROVAL"),
          .Until = asked.ExpirationDate};
}

GuildRow::Entry GuildFinder::MakeEntry(const OrvexNet::ActiveGuild& guild) {
  const bool isOpen = guild.Type == GuildType::Open;
  return {.GuildId = guild.GuildId,
          .IconId = guild.GuildIconId,
          .Name = GuildName(guild.GuildAlias),
          .Line = GuildFacts(guild.MemberCount, guild.Type),
          .Agree = Localize(isOpen ? "IDS_JOIN" : "IDS_REQUEST_TO_JOIN"),
          .OnAgree = [this, isOpen, id = guild.GuildId] { Start(isOpen ? Join(id) : AskToJoin(id)); }};
}

void GuildFinder::SetCell(Engine::SceneObject& cell, int32_t index) {
  cell.Get<GuildRow>()->Show(_shown[size_t(index)]);
}

// --- By its name

void GuildFinder::OnNameTyped() {
  using OrvexNet::GuildTexts;
  const auto fault = MendAlias(*_nameInput);
  const std::string& name = _nameInput->GetText();
  const bool isReserved = GuildProvider::IsFallbackAlias(name);
  _searchButton->SetInteractable(!isReserved && !GuildTexts::FaultOfAlias(name));
  if (isReserved) return Refuse("IDS_ERROR_CANT_USE_ALLIANCE");
  const bool isWrong = fault && (!name.empty() || *fault != OrvexNet::GuildTextFault::TooSmall);
  _message->SetText(isWrong ? ExplainFault(*fault, name, GuildTexts::LONGEST_ALIAS)
                            : Localize("IDS_ALLIANCE_FIND"));
}

void GuildFinder::Refuse(const char* why) const {
  _message->SetText(Localize(why));
  AudioManager::Instance().PlayUnavailableChoiceSound();
}

Engine::Routine GuildFinder::Search() {
  const InputBlock wait("Alliance being searched");
  const std::string name = _nameInput->GetText();
  const auto [found, isAnswered] = co_await GuildProvider::Search(name);
  if (!isAnswered) co_return Refuse("IDS_ERROR_SEARCH_GUILD_SERVER_ERROR");
  // One whose name nobody has looked at yet can't be found.
  if (!found || !Orvex::EqualsIgnoringCase(found->GuildAlias, name))
    co_return Refuse("IDS_ERROR_GUILD_NOT_FOUND");
  _message->SetText(Localize("IDS_ALLIANCE_FIND"));
  TrackGuildAction("search_guild", {.GuildId = *found->GuildId});
  PopupGuildProfile::Open(*found->GuildId);
}

// --- Coming in

void GuildFinder::AskToJoinAny() {
  PopupConfirmation::Ask({.Title = "loc:IDS_FIND_ALLIANCE",
                          .Message = "loc:IDS_ALLIANCE_JOIN_DESC",
                          .Confirm = {this, [this] { Start(Join(_bestOpenGuild)); }}});
}

Engine::Routine GuildFinder::Join(int64_t guildId) {
  const InputBlock wait("Alliance being joined");
  const auto answer = co_await GuildActions::Join(guildId);
  if (!answer || answer->Failure) ToasterNotificationCenter::Instance().Post(JoinErrorKey(answer));
}

Engine::Routine GuildFinder::AskToJoin(int64_t guildId) {
  const InputBlock wait("Alliance being asked");
  const auto answer = co_await GuildActions::AskToJoin(guildId);
  ToasterNotificationCenter::Instance().Post(JoinRequestKey(answer));
}

Engine::Routine GuildFinder::Answer(OrvexNet::GuildInvitation invitation, bool isAccepted) {
  const InputBlock wait("Invitation being answered");
  if (!isAccepted) {
    co_await GuildActions::RefuseInvitation(invitation.AccountIdSender, invitation.GuildId);
    co_return;
  }
  const auto answer = co_await GuildActions::AcceptInvitation(invitation.AccountIdSender, invitation.GuildId);
  if (!answer || answer->Failure) ToasterNotificationCenter::Instance().Post(JoinErrorKey(answer));
}

}  // namespace Zal
