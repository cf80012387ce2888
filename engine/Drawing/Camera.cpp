/*
 * Keeps the enabled cameras in the order they were enabled. The last one is the main camera, so
 * disabling it hands over to the one before.
 */
#include "engine/Drawing/Camera.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Camera> RegisteredCamera;

namespace {

std::vector<Ref<Camera>> running;

}  // namespace

Ref<Camera> Camera::Main() { return running.empty() ? nullptr : running.back(); }

void Camera::Enabled() { running.emplace_back(this); }

void Camera::Disabled() { std::erase(running, Ref<Camera>(this)); }

}  // namespace Engine
