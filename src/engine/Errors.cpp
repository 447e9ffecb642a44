#include "engine/Errors.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include <cstdio>
#include <thread>

namespace engine {
namespace {

const std::thread::id MainThread = std::this_thread::get_id();

struct Reports {
    Event<const std::exception&, const Object*> event;
    bool isRaising = false;
};

Reports& CurrentReports() {
    static Reports outside;  // used while there is no player
    return Player::Exists() ? Player::Current().Part<Reports>() : outside;
}

void Write(const std::exception& error, const Object* context) {
    try {
        Log::WriteException(error, context);
    } catch (const std::exception& second) {  // a failing log must not hide the original error
        std::fprintf(stderr, "Exception: %s\nand the log failed: %s\n", error.what(), second.what());
    }
}

void Raise(const std::exception& error, const Object* context) {
    Reports& reports = CurrentReports();
    if (reports.isRaising) return;  // a listener has thrown; that error is already in the log
    reports.isRaising = true;
    try {
        reports.event.Raise(error, context);
    } catch (const std::exception& second) {
        Write(second, nullptr);
    } catch (...) {
    }
    reports.isRaising = false;
}

}  // namespace

void Errors::Report(const std::exception& error, const Object* context) {
    if (std::this_thread::get_id() == MainThread) {
        Write(error, context);
        Raise(error, context);
        return;
    }
    Write(error, nullptr);  // without the context, whose name may be changing on the main thread
    if (!Player::Exists()) return;
    std::exception_ptr held = std::make_exception_ptr(GameError(error.what()));
    try {
        if (std::current_exception()) throw;
    } catch (const std::exception& caught) {
        if (&caught == &error) held = std::current_exception();  // keeps its class and data
    } catch (...) {
    }
    Player::Current().Post([held, life = context ? context->ObjectLife() : Life(), context] {
        try {
            std::rethrow_exception(held);
        } catch (const std::exception& same) {
            Raise(same, life.Lasts() ? context : nullptr);
        } catch (...) {
        }
    });
}

void Errors::ReportCurrent(const Object* context) {
    try {
        throw;
    } catch (const std::exception& error) {
        Report(error, context);
    } catch (...) {
        Report(GameError("something was thrown that is no error"), context);
    }
}

Event<const std::exception&, const Object*>& Errors::OnReport() { return CurrentReports().event; }

}  // namespace engine
