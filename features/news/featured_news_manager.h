// Featured news open by themselves when the main menu does: the latest ones that are meant for the player's country, unless
// he has seen them a short while ago. There once, and in every scene.
#pragma once
#include <set>

#include "core/singleton/component_singleton.h"
#include "data/records/events/feature_events.h"

namespace Zal {

class FeaturedNewsManager : public ComponentSingleton<FeaturedNewsManager> {
 public:
  static constexpr size_t MOST_AT_ONCE = 3;

  // The tutorial may hold them back.
  bool IsAllowed = true;

  bool CanShowFeaturedNews() const;
  // The latest first. None is shown twice before the game is started again.
  std::vector<Ptr<FeaturedNewsEvent>> NewsToShow() const;
  // The cooldown begins.
  void FeaturedNewsViewed(const FeaturedNewsEvent& news);

 private:
  // When somebody saw some news, as it is kept on the device.
  struct FeaturedNewsView {
    void Describe(Engine::Fields& fields);
    std::string Id;
    int64_t LastSeen = 0;  // milliseconds since 1970
  };
  struct FeaturedNewsViewList {
    void Describe(Engine::Fields& fields) { fields("ViewList", Views); }
    std::vector<FeaturedNewsView> Views;
  };

  void OnEnabled() override;
  void ShowFeaturedNewsPopups();
  Engine::Routine ShowOnceFree();
  void Load();
  void Save() const;
  bool IsCoolingDown(const FeaturedNewsEvent& news) const;

  FeaturedNewsViewList _viewed;
  std::set<std::string> _shown;
};

}  // namespace Zal
