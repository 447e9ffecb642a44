#pragma once
#include "engine/drawing/Camera.h"
#include "engine/input/Touches.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISprite.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

/// A UI with its camera on a screen of 1024 × 768. One unit is one pixel, and (0, 0) is the centre.
class UIStage : public testing::Test {
protected:
    UIStage() : UIStage(engine::PlayerSettings()) {}
    explicit UIStage(engine::PlayerSettings settings) : engine(std::move(settings)) {
        using namespace engine;
        root.Object().SetLayer(Layers::UI);
        camera.Object().SetLayer(Layers::UI);
        camera.SetLayerMask(Layers::MaskOf(Layers::UI));
        camera.SetOrthographic(true);
        camera.SetOrthographicSize(1);
        camera.SetPlanes(-10, 100);
        camera.Object().AddComponent<UICamera>();
    }

    engine::SceneObject& Add(std::string name, engine::SceneObject& parent, float x = 0, float y = 0) {
        engine::SceneObject& object = engine::UIKit::AddChild(parent, std::move(name));
        object.Transform().SetLocalPosition({x, y, 0});
        return object;
    }
    engine::SceneObject& Add(std::string name, float x = 0, float y = 0) {
        return Add(std::move(name), root.Object(), x, y);
    }

    template <class T>
    T& AddWidget(engine::SceneObject& object, int width, int height) {
        T& widget = object.AddComponent<T>();
        widget.SetSize(width, height);
        return widget;
    }

    static base::Vec2 OnScreen(float x, float y) { return {512 + x, 384 + y}; }

    SteppedEngine engine;
    engine::UIRoot& root = engine.Add<engine::UIRoot>("UI");
    engine::Camera& camera = engine::SceneObject::Make("Camera", &root.Object()).AddComponent<engine::Camera>();
};
