#pragma once
#include "engine/container/Container.h"
#include "engine/content/Assets.h"
#include "engine/layout/Layouts.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "main/classes.h"
#include "support/UIStage.h"

/// Opens the screens of the game as a player would see them, with the services that a test binds.
///
///     class Merchants : public GameStage {};
///
///     TEST_F(Merchants, …) {
///         services.Bind<IMerchantActions>().FromInstance(merchant);
///         Open<MerchantScreenView>();
///         Tap("Close");
class GameStage : public UIStage {
protected:
    GameStage() {
        ListClasses();
        Diza::MainGameInstaller::UseContainer(services);
        Diza::MetaGameInstaller::UseContainer(services);
    }

    /// Opens a copy of this template, by default the view's own layout. It is ready after two frames.
    template <class T>
    T& Open(const std::string& guid = engine::Layouts::GuidOf<T>()) {
        const base::Ref<T> source = engine::Assets::Load<T>(guid);
        if (!source) throw base::GameError("there is no template " + guid + " with this view");
        T* view = services.Instantiate(source.Get(), &root.Object());
        engine.Step(2);
        return *view;
    }
    /// Taps an object, which is found as by SceneObject::Find, and steps a frame. The test fails if another object is
    /// under the finger.
    void Tap(std::string_view nameOrPath) {
        const engine::SceneObject* object = engine::SceneObject::Find(nameOrPath);
        if (!object) throw base::GameError("nothing to be tapped has the name " + std::string(nameOrPath));
        const std::string path = object->Path();
        std::string hit = "nothing";
        const auto listening = engine::UICamera::OnAnyClick().Listen([&](engine::SceneObject* touched) {
            if (touched) hit = touched->Path();
        });
        engine::Touches::Tap(*object);
        engine.Step();
        EXPECT_EQ(hit, path) << "what a tap on " << nameOrPath << " has hit";
    }

    engine::Container services;
};
