// Says where somebody is without saying where: by how far he is from places that nobody else knows. They follow from a
// seed that is made once for each installation, and never leaves it. Only points with the same digest can be compared.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/files/folder.h"

namespace Kestova::Analytics {

// In degrees.
struct Coordinate {
  double Latitude = 0;
  double Longitude = 0;
};

// In kilometres, along the surface of the earth.
double DistanceBetween(const Coordinate& a, const Coordinate& b);

class GeoDistanceEmbedder {
 public:
  // Each set has `size` places; the nearest of them counts.
  GeoDistanceEmbedder(const std::string& seed, int32_t dimension, int32_t size);

  const std::string& Digest() const { return _digest; }
  // The distance to each set.
  std::vector<double> Embed(const Coordinate& point) const;

  // That of this installation; a new one is stored at its first start, or when it is lost.
  static std::string StoredSeed(Engine::Folder folder);

 private:
  std::string _digest;
  std::vector<std::vector<Coordinate>> _sets;
};

}  // namespace Kestova::Analytics
