// One thing that may be in an incubator: its picture, how much it is and how likely. An incubator within it, a mystery and
// a scent have a button that tells what they hold. Creatures are named, and a tap tells about them.
#pragma once
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_data.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class XRayCard : public Engine::Component {
 public:
  struct Content {
    Ptr<RewardData> Reward;
    Ptr<Quantity> Amount = nullptr;       // none: it isn't said
    std::optional<double> Percents = {};  // none: neither is this
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Content& content);
  // A list of rewards, which brings all of them or one.
  static bool IsMystery(const Ptr<RewardData>& reward);
  // "<1%" for what is rarer.
  static std::string ToText(double percents);

 private:
  void OpenContents(const Content& content) const;

  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<Engine::Text> _amount;
  Engine::Ref<Engine::Text> _possibility;
  Engine::Ref<Engine::Button> _infoButton;
};

}  // namespace Zal
