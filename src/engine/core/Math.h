#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

struct Vec2 {
  float x = 0, y = 0;
  Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
  Vec2 operator*(float k) const { return {x * k, y * k}; }
  Vec2 operator/(float k) const { return {x / k, y / k}; }
  Vec2 operator-() const { return {-x, -y}; }
  Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  Vec2& operator*=(float k) { return *this = *this * k; }
  bool operator==(const Vec2&) const = default;
  float Length() const { return std::sqrt(x * x + y * y); }
  float LengthSquared() const { return x * x + y * y; }
  // A vector without length stays (0, 0).
  Vec2 Normalized() const {
    float length = Length();
    return length > 1e-5f ? *this / length : Vec2{};
  }
};
inline Vec2 operator*(float k, Vec2 v) { return v * k; }
inline float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }

constexpr float kPi = 3.14159265f;
constexpr float kDegrees = 180.0f / kPi;  // radians to degrees

// Turns counter-clockwise by an angle in degrees.
inline Vec2 Rotate(Vec2 v, float degrees) {
  if (degrees == 0) return v;
  float s = std::sin(degrees / kDegrees), c = std::cos(degrees / kDegrees);
  return {v.x * c - v.y * s, v.x * s + v.y * c};
}
// The angle from a to b the short way round, in degrees, -180 to 180.
inline float DeltaAngle(float a, float b) {
  float d = std::fmod(b - a, 360.0f);
  return d > 180 ? d - 360 : d < -180 ? d + 360 : d;
}
// Signed angle from one direction to another, in degrees, counter-clockwise positive.
inline float SignedAngle(Vec2 from, Vec2 to) {
  return std::atan2(from.x * to.y - from.y * to.x, Dot(from, to)) * kDegrees;
}

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
    return {(rgb >> 16 & 255) / 255.0f, (rgb >> 8 & 255) / 255.0f, (rgb & 255) / 255.0f, alpha};
  }
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  bool operator==(const Color&) const = default;
};
inline Color Lerp(Color a, Color b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// Where something stands: moved, turned and scaled, never sheared.
struct Pose {
  Vec2 position;
  float rotation = 0;  // degrees, counter-clockwise
  Vec2 scale{1, 1};

  Vec2 Apply(Vec2 point) const { return position + Rotate(point * scale, rotation); }
  Vec2 Undo(Vec2 point) const {
    Vec2 p = Rotate(point - position, -rotation);
    return {scale.x ? p.x / scale.x : 0, scale.y ? p.y / scale.y : 0};
  }
  // This pose seen from outside, where `inner` is given inside of it.
  Pose Then(const Pose& inner) const {
    float turn = scale.x * scale.y < 0 ? -inner.rotation : inner.rotation;
    return {Apply(inner.position), rotation + turn, scale * inner.scale};
  }
};

struct Box {  // x and y are the lower left corner
  float x = 0, y = 0, w = 0, h = 0;
  bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
  Vec2 Center() const { return {x + w / 2, y + h / 2}; }
  Vec2 Size() const { return {w, h}; }
};

}  // namespace engine
