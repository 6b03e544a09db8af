#include "social/championship/championship_rows.h"

#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/framework/running_game.h"
#include "engine/rendering/sprite.h"
#include "features/incubators/popup_incubator.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance/guild_role_text.h"
#include "social/alliance/screens/popup_guild_member.h"
#include "social/known_names.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/last_login_provider.h"
#include "social/profiles/open_profile.h"
#include "social/profiles/profile_info_provider.h"
#include "social/rank_colour.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::TextAlignment;

void ChampionshipTierTile::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_picture", _picture);
  fields("_label", _label);
}

void ChampionshipTierTile::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  PlacePart(*_surface, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_picture, {13, 62, 130, 130});
  StyleLabel(*_label, 32, TextAlignment::Centre);
  PlacePart(*_label, {0, 10, WIDTH, 44});
}

void ChampionshipTierTile::Show(const Ptr<RewardIncubatorV2Data>& reward, const std::string& label,
                                bool isReached) {
  _reward = reward;
  MakeSurface(*_surface, Engine::Hex(isReached ? 0x3F76B5 : 0x24405F));
  _surface->IsRaycastTarget = true;
  _picture->LoadRewardPreviewImage(reward);
  _picture->SetAlpha(isReached ? 1 : 0.5f);
  _label->SetText(label);
}

void ChampionshipTierTile::OnPointerClick(const Engine::PointerEvent&) {
  if (_reward) PopupIncubator::OpenPreview(_reward);
}

void ContributorRow::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_medal", _medal);
  fields("_rank", _rank);
  fields("_picture", _picture);
  fields("_crown", _crown);
  fields("_name", _name);
  fields("_role", _role);
  fields("_points", _points);
}

void ContributorRow::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  PlacePart(*_surface, {0, 0, WIDTH, HEIGHT});
  StyleLabel(*_rank, 36, TextAlignment::Centre);
  PlacePart(*_rank, {10, 28, 90, 48});
  _medal->Sprite = Engine::New<Engine::Sprite>("emblem_dot");
  PlacePart(*_medal, {21, 18, 68, 68});
  PlacePart(*_picture, {104, 12, 80, 80});
  PlacePart(*_crown, {156, 62, 44, 44});
  StyleLabel(*_name, 36, TextAlignment::Left);
  PlacePart(*_name, {204, 50, 500, 46});
  StyleLabel(*_role, 26, TextAlignment::Left);
  _role->IsBold = false;
  PlacePart(*_role, {204, 12, 500, 36});
  StyleLabel(*_points, 36, TextAlignment::Right);
  PlacePart(*_points, {WIDTH - 274, 28, 250, 48});
}

void ContributorRow::Show(const Contributor& contributor) {
  _contributor = contributor;
  const bool isPlayer = contributor.Account == RunningGame::Current().AccountId();
  const bool isMember = contributor.Account != 0;
  MakeSurface(*_surface, Engine::Hex(isPlayer ? 0x3F76B5 : 0x34557D));
  _surface->IsRaycastTarget = true;
  _medal->Owner().SetActive(contributor.Rank > 0 && contributor.Rank <= 3);
  _medal->Colour = ColourOfRank(contributor.Rank);
  _crown->Owner().SetActive(contributor.Rank == 1 && contributor.Points > 0);
  _rank->SetText(contributor.Rank > 0 ? std::to_string(contributor.Rank) : "");
  _picture->Owner().SetActive(isMember);
  const int64_t account = contributor.Account;
  if (isMember) ShowPlayerBadge(*_picture, KnownNames::Instance().IconOf(account), account);
  _name->SetText(contributor.Name.empty() ? "…" : contributor.Name);
  std::string role =
      isMember ? GuildRoleText(GuildProvider::Instance().RoleOfMember(contributor.Account)) : "";
  if (isMember && !isPlayer && PresenceController::IsValid())
    role += " · " + DescribePresence(contributor.Account,
                                     PresenceController::Instance().GetStatus(contributor.Account));
  _role->SetText(role);
  ShowPoints();
  _looking.Stop();
  if (isMember && !isPlayer && contributor.Points == 0 && _beginner != contributor.Account)
    _looking = Start(LookWhetherHeCan(contributor.Account));
}

Engine::Routine ContributorRow::LookWhetherHeCan(int64_t account) {
  const auto profile = co_await ProfileInfoProvider::Get(account);
  if (!profile || profile->IsFeatureUnlocked(Unlockable::Tournament)) co_return;
  _beginner = account;
  ShowPoints();
}

void ContributorRow::ShowPoints() {
  const bool isClosedToHim = _contributor.Points == 0 && _beginner == _contributor.Account && _beginner != 0;
  _points->SetText(isClosedToHim ? std::string(SpriteConstant::SPRITE_0_LOCK)
                                 : TextOfNumber(_contributor.Points));
}

void ContributorRow::OnPointerClick(const Engine::PointerEvent&) {
  const int64_t account = _contributor.Account;
  if (account == 0) return;
  if (account == RunningGame::Current().AccountId()) return OpenProfile(account);
  PopupGuildMember::Open({.Account = account, .Name = _contributor.Name, .Role = _role->GetText()});
}

}  // namespace Zal
