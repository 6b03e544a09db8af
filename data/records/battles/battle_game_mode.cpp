/*
 * Describes the interface pieces of a battle mode and looks single pieces up by key. The lookup
 * has no table of its own: GetPiece runs Describe with a visitor that remembers the link under the
 * wanted key, then resolves that link. The health bar's optional assets are fetched separately,
 * with a warning when they are missing.
 */
#include "data/records/battles/battle_game_mode.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void AbilityIcon::Describe(Fields& fields) { fields("abicon", Template); }
void BattleSelection::Describe(Fields& fields) { fields("selection", SelectionTemplate); }
void BottomBar::Describe(Fields& fields) { fields("bottombar", BottomBarTemplate); }
void CooldownSpinner::Describe(Fields& fields) { fields("cooldown", CooldownSpinnerTemplate); }
void DamageText::Describe(Fields& fields) { fields("damagetext", DamageTextTemplate); }
void InitiativeBar::Describe(Fields& fields) { fields("initiativeBar", InitiativeBarTemplate); }
void MatchFaceOff::Describe(Fields& fields) { fields("matchFaceOff", MatchFaceTemplate); }
void MatchIntro::Describe(Fields& fields) { fields("matchIntro", MatchIntroTemplate); }
void PointVfx::Describe(Fields& fields) { fields("pointvfx", PointVfxTemplate); }
void TopBar::Describe(Fields& fields) { fields("topbar", TopBarTemplate); }

void BattleHpBarAsset::Describe(Fields& fields) {
  fields("alhpb", AllyHpBar);
  fields("enhpb", EnemyHpBar);
  fields("alflyingmfx", AllyFlyingMfx);
  fields("enflyingmfx", EnemyFlyingMfx);
  fields("flyingblastmfx", FlyingblastMfx);
  fields("pass", PassiveAbilityTemplate);
  fields("hpbrspbr", HpBarSpeedBannerTemplate);
}

// The keys are constants because GetPiece searches by them, too. A link added here can be found
// without further code.
void BattleGameMode::Describe(Fields& fields) {
  fields(HP_BAR_ASSET_KEY, HpBars);
  fields(DAMAGE_TEXT_ASSET_KEY, DamageTextTemplate);
  fields(DAMAGE_TEXT_BOSS_ASSET_KEY, DamageTextRaidBossTemplate);
  fields(VFX_DATA_ASSET_KEY, VfxDataList);
  fields(TOP_BAR_ASSET_KEY, TopBarTemplate);
  fields(POINT_VFX_ASSET_KEY, PointVfxTemplate);
  fields(MATCH_INTRO_ASSET_KEY, MatchIntroTemplate);
  fields(INITIATIVE_BAR_ASSET_KEY, InitiativeBarTemplate);
  fields(BOTTOM_BAR_ASSET_KEY, BottomBarTemplate);
  fields(MATCH_FACE_OFF_ASSET_KEY, MatchFaceOffTemplate);
  fields(ICON_MODE_SHINE_TEXTURE_KEY, IconModeShine);
}

namespace {

// Only logs the absence; the caller still receives an empty optional and has to handle it.
std::optional<AssetIdentifier> GetOrWarn(const TemplateLink& link, const char* warning) {
  std::optional<AssetIdentifier> asset = link.GetNoWarning();
  if (!asset) LogWrapper::LogWarning(warning);
  return asset;
}

// Finds the link that is described under a key.
class LinkFinder : public Fields {
 public:
  // Keeps a view, not a copy, so the key's text must outlive the finder.
  explicit LinkFinder(std::string_view key) : _key(key) {}
  // Points at the field inside the visited record, and stays null when no key matches.
  const Link* Found = nullptr;

 protected:
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
    // Reads the field as a link without checking its type first, so the key must be that of a
    // link. The walk goes on after a match.
    if (name == _key) Found = &value.TypeAs<LinkType>().At(value.Address);
  }

 private:
  std::string_view _key;
};

}  // namespace

std::optional<AssetIdentifier> BattleHpBarAsset::AssetPassiveAbility() const {
  return GetOrWarn(PassiveAbilityTemplate, "Cannot find AssetPassiveAbility");
}

std::optional<AssetIdentifier> BattleHpBarAsset::AssetFasterBanner() const {
  return GetOrWarn(HpBarSpeedBannerTemplate, "Cannot find AssetFasterBanner");
}

Ptr<Record> BattleGameMode::GetPiece(std::string_view assetKey) const {
  // Sorted out before the walk, so that the finder never treats IconModeShine as a link to a
  // record.
  if (assetKey == ICON_MODE_SHINE_TEXTURE_KEY) return nullptr;
  LinkFinder finder(assetKey);
  // Describe isn't const because other visitors may write to the fields. This one only takes an
  // address, so the record remains unchanged.
  const_cast<BattleGameMode*>(this)->Describe(finder);
  // An unknown key ends in null, just like the shine texture's.
  return finder.Found ? ResolveLink(*finder.Found, MissingLink::Passes) : nullptr;
}

}  // namespace Zal
