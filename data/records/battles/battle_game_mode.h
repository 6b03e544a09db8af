// The pieces of the battle's interface, which may differ by game mode. A mode links records for those that do,
// with the templates that take the place of the usual ones.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct AbilityIcon : Record {
  TemplateLink Template;

  void Describe(Fields& fields) override;
};
using AbilityIconWrapper = AuthoredObjectWrapper<AbilityIcon>;

struct BattleSelection : Record {
  TemplateLink SelectionTemplate;

  void Describe(Fields& fields) override;
};
using BattleSelectionWrapper = AuthoredObjectWrapper<BattleSelection>;

struct BottomBar : Record {
  TemplateLink BottomBarTemplate;

  void Describe(Fields& fields) override;
};
using BottomBarWrapper = AuthoredObjectWrapper<BottomBar>;

struct CooldownSpinner : Record {
  TemplateLink CooldownSpinnerTemplate;

  void Describe(Fields& fields) override;
};
using CooldownSpinnerWrapper = AuthoredObjectWrapper<CooldownSpinner>;

struct DamageText : Record {
  TemplateLink DamageTextTemplate;

  void Describe(Fields& fields) override;
};
using DamageTextWrapper = AuthoredObjectWrapper<DamageText>;

struct InitiativeBar : Record {
  TemplateLink InitiativeBarTemplate;

  void Describe(Fields& fields) override;
};
using InitiativeBarWrapper = AuthoredObjectWrapper<InitiativeBar>;

struct MatchFaceOff : Record {
  TemplateLink MatchFaceTemplate;

  void Describe(Fields& fields) override;
};
using MatchFaceOffWrapper = AuthoredObjectWrapper<MatchFaceOff>;

struct MatchIntro : Record {
  TemplateLink MatchIntroTemplate;

  void Describe(Fields& fields) override;
};
using MatchIntroWrapper = AuthoredObjectWrapper<MatchIntro>;

struct PointVfx : Record {
  TemplateLink PointVfxTemplate;

  void Describe(Fields& fields) override;
};
using PointVfxWrapper = AuthoredObjectWrapper<PointVfx>;

struct TopBar : Record {
  TemplateLink TopBarTemplate;

  void Describe(Fields& fields) override;
};
using TopBarWrapper = AuthoredObjectWrapper<TopBar>;

struct BattleHpBarAsset : Record {
  TemplateLink AllyHpBar;
  TemplateLink EnemyHpBar;
  TemplateLink AllyFlyingMfx;
  TemplateLink EnemyFlyingMfx;
  TemplateLink FlyingblastMfx;
  TemplateLink PassiveAbilityTemplate;
  TemplateLink HpBarSpeedBannerTemplate;  // shown for the faster creature

  // None, and a warning, when the link leads nowhere.
  std::optional<AssetIdentifier> AssetPassiveAbility() const;
  std::optional<AssetIdentifier> AssetFasterBanner() const;

  void Describe(Fields& fields) override;
};
using BattleHpBarWrapper = AuthoredObjectWrapper<BattleHpBarAsset>;

// The pieces of one game mode, with their keys in the data.
struct BattleGameMode : Record {
  static constexpr std::string_view HP_BAR_ASSET_KEY = "bthpb";
  static constexpr std::string_view DAMAGE_TEXT_ASSET_KEY = "btdmgtxt";
  static constexpr std::string_view DAMAGE_TEXT_BOSS_ASSET_KEY = "btdmgraidbosstxt";
  static constexpr std::string_view VFX_DATA_ASSET_KEY = "btvfxdl";
  static constexpr std::string_view TOP_BAR_ASSET_KEY = "btuitb";
  static constexpr std::string_view POINT_VFX_ASSET_KEY = "btpvfx";
  static constexpr std::string_view MATCH_INTRO_ASSET_KEY = "matchIntro";
  static constexpr std::string_view INITIATIVE_BAR_ASSET_KEY = "initiativeBar";
  static constexpr std::string_view BOTTOM_BAR_ASSET_KEY = "btmbar";
  static constexpr std::string_view MATCH_FACE_OFF_ASSET_KEY = "matchFaceOff";
  static constexpr std::string_view ICON_MODE_SHINE_TEXTURE_KEY = "iconModeShineTexture";

  DataLink<BattleHpBarAsset> HpBars;
  DataLink<DamageText> DamageTextTemplate;
  DataLink<DamageText> DamageTextRaidBossTemplate;
  DataLink<Zal::VfxDataList> VfxDataList;
  DataLink<TopBar> TopBarTemplate;
  DataLink<PointVfx> PointVfxTemplate;
  DataLink<MatchIntro> MatchIntroTemplate;
  DataLink<InitiativeBar> InitiativeBarTemplate;
  DataLink<BottomBar> BottomBarTemplate;
  DataLink<MatchFaceOff> MatchFaceOffTemplate;
  TextureLink IconModeShine;

  // The record of a piece; none for a key that no piece has.
  Ptr<Record> GetPiece(std::string_view assetKey) const;

  void Describe(Fields& fields) override;
};
using BattleGameModeWrapper = AuthoredObjectWrapper<BattleGameMode>;

}  // namespace Zal
