// The looks that the sheet's creature can wear. The player tries them on, and a skin that he has collected stays on
// when he leaves the sheet.
#pragma once
#include "creatures/cards/creature_card.h"
#include "creatures/sheet/parts/sheet_sections.h"

namespace Zal {

class SheetSkinIcon : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  // The usual look has no id.
  void Show(const CreatureStaticData& species, const std::string& skinId, const std::string& name);
  void SetActiveBorder(bool isWorn) { _card->Glow->Owner().SetActive(isWorn); }

  bool IsCollected() const { return _isCollected; }
  const std::string& SkinId() const { return _skinId; }

 private:
  void OnEnabled() override;

  Engine::Ref<CreatureCard> _card;
  Engine::Ref<Engine::Image> _newNotification;
  std::string _skinId;
  bool _isCollected = true;
};

class CharacterSheetSkinController : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  bool Refresh(const CharacterSheetModel& sheet) override;

  // The ids of the species' skins that players may see, and how many of them this player hasn't looked at yet.
  static std::vector<std::string> SkinsOf(const CreatureStaticData& species);
  static int64_t CountNew(const CreatureStaticData& species);

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void MakeIcons(const CreatureStaticData& species);
  void TryOn(const std::string& skinId);
  void ShowWorn();
  void Save();
  void ClearBadges();

  Engine::Ref<Engine::Text> _skinTitle;  // with the number of new ones
  Engine::Ref<Engine::SceneObject> _gridParent;
  Engine::Template<SheetSkinIcon> _icon;
  std::vector<Engine::Ref<SheetSkinIcon>> _iconList;
  std::vector<std::string> _seenSkins;
  std::string _creatureId, _previousSkin, _currentSkin;
};

}  // namespace Zal
