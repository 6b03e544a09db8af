// Explains recycling, and tells how much DNA of each rarity is in the tank. It opens by itself when the player
// first comes there.
#pragma once
#include <unordered_map>

#include "ui/popups/popup.h"

namespace Zal {

class RecyclingInfoController : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "InfoRecyclePopup";
  // What callers pass: DNA by the rarities' developer names.
  using DnaByRarity = std::unordered_map<std::string, int64_t>;
  static constexpr Key<DnaByRarity> DNALIST = "dnaList";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title, _description;
  Ref<Text> _inTankText;  // over what the tank holds
  std::vector<Ref<Text>> _rarityDna;
  Ref<Button> _closeButton;
};

}  // namespace Zal
