// Where the news lead: a button in them takes the player to the place that they are about. What is closed for him has no
// button; where it has closed since, he is told.
#pragma once
#include "features/news/news_events.h"

namespace Zal {

class NewsPlace {
 public:
  explicit NewsPlace(const GlimraComponentDeeplink& link);
  NewsPlace(DeeplinkLocation location, ShopCategory section) : _location(location), _section(section) {}

  // Closes the news centre, and tells analytics which news led there.
  void GoThere(const Ptr<NewsCenterBaseEvent>& news) const;
  void Open() const;
  // This player has come far enough. A tournament, a championship or a tour needn't run.
  bool IsOpen() const;
  // For analytics.
  std::string Destination() const;

 private:
  // Whether there is such a place.
  bool TryOpen() const;

  DeeplinkLocation _location;
  ShopCategory _section;
  std::string _storeItem;
  DataLink<TournamentData> _tournament;
};

// What the player did with some news, as "view_details". The rest is known of links only.
void ReportNews(const NewsCenterBaseEvent& news, const std::string& action,
                const std::string& deeplink = "na", const std::string& address = "na");

}  // namespace Zal
