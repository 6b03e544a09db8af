#include "ui/results/result_top_rank.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "social/gamer_id_provider.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/results/tournament_medal.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

using namespace BattleParts;

namespace {

struct Words {
  const char *Title, *Description;
};
constexpr Words WORDS[] = {{"IDS_ALL_TIME_RANK_1", "IDS_ALL_TIME_RANK_1_DESC"},
                           {"IDS_ALL_TIME_RANK_2", "IDS_ALL_TIME_RANK_2_DESC"},
                           {"IDS_ALL_TIME_RANK_3", "IDS_ALL_TIME_RANK_3_DESC"}};

}  // namespace

void ResultTopRank::Describe(Engine::Fields& fields) {
  fields("_shade", _shade);
  fields("_face", _face);
  fields("_title", _title);
  fields("_description", _description);
  fields("_gamerIcon", _gamerIcon);
  fields("_pseudo", _pseudo);
  fields("_trophyIcon", _trophyIcon);
  fields("_medalIcon", _medalIcon);
  fields("_ownMedal", _ownMedal);
  fields("_trophyCount", _trophyCount);
  fields("CloseButton", CloseButton);
}

void ResultTopRank::ArrangeTemplate() {
  PlaceSurface(*_shade, {}, {}, Hex(0x0D1B2E, 0.75f));
  RectOf(*_shade).Stretch();
  RectOf(*_shade).SetOffsetMin({-40, -40});  // its round corners lie outside
  RectOf(*_shade).SetOffsetMax({40, 40});
  _shade->IsRaycastTarget = true;
  PlaceSurface(*_face, {}, {900, 980}, Hex(0x3F86C8));
  PlaceLabel(*_title, {0, 370}, {820, 130}, 84);
  _title->Colour = GOLD;
  PlaceLabel(*_description, {0, 240}, {780, 120}, 42);
  PutPart(_gamerIcon->Owner(), {0, 40}, {220, 220});
  PlaceLabel(*_pseudo, {0, -120}, {780, 80}, 56);
  for (Engine::SceneObject* const icon : {&_trophyIcon->Owner(), &_medalIcon->Owner(), &_ownMedal->Owner()})
    PutPart(*icon, {-90, -210}, {72, 72});
  PlaceLabel(*_trophyCount, {50, -210}, {180, 80}, 56);
  PutPart(CloseButton->Owner(), {0, -370}, {460, 140});
  GatherOverScreen(*this);
}

void ResultTopRank::Show(int64_t rank, const BattleResult& result) {
  const Words& words = WORDS[rank - 1];
  _title->SetText(Localize(words.Title));
  _description->SetText(Localize(words.Description));
  const GamerInfos own = GamerIdProvider::Instance().GetMyGamerInfo();
  if (!own.empty()) {
    _pseudo->SetText(GamerIdProvider::GetPseudoFromGamerId(own.begin()->second.GamerId));
    ShowPlayerBadge(*_gamerIcon, own.begin()->second.IconId, RunningGame::Current().AccountId());
  }
  const bool hasOwnMedal = ShowMedalOf(result, *_ownMedal);
  _trophyIcon->Owner().SetActive(!hasOwnMedal && !result.BringsMedals());
  _medalIcon->Owner().SetActive(!hasOwnMedal && result.BringsMedals());
  _trophyCount->SetText(std::to_string(result.TrophiesBefore + result.TrophiesChange));
  SetLabel(*CloseButton, Localize("IDS_CONTINUE"));
}

}  // namespace Zal
